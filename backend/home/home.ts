/*
 * Answers with the counters, the common functions with what waits in each, and the functions used
 * last. Uses are kept as one log for all users, oldest first, to which each save appends.
 */
import type { ModuleCode } from '../../src/shared/functions/workObjList.ts'
import { ownCode } from './functions.ts'
import { commonCodesOf, itemOf } from './menus.ts'
import { handlers } from '../handlers.ts'
import { accounts } from '../people/people.ts'
import { records } from '../records.ts'
import { countsOf, waitingIn } from './counts.ts'

const uses = records((): { userId: string; code: ModuleCode }[] => [
  { userId: accounts.guard.id, code: 'BAOSUNBAOXIU' },
  { userId: accounts.guard.id, code: 'JINGQUXUNJIAN' },
  { userId: accounts.guard.id, code: 'DAKA' },
  { userId: accounts.manager.id, code: 'KAOQINTONGJI' },
  { userId: accounts.manager.id, code: 'HUIYIGUANLI' },
  { userId: accounts.manager.id, code: 'QINGJIASHENPI' }
])

export const home = handlers({
  'api/app/functions/functionsApi/getWorkbenchMessageTotal': ({ user }) => countsOf(user),
  'api/app/functions/functionsApi/getWorkbenchCommonFunctions': ({ user }) =>
    commonCodesOf(user).map((code) => ({ ...itemOf(code), messageNum: waitingIn(code, user) })),
  'api/app/functions/functionsApi/getRecentUse'({ user }) {
    // filter and map make a new array, so reversing it in place below leaves the log as it is.
    const used = uses.filter(({ userId }) => userId === user.id).map(({ code }) => code)
    // A Set keeps the first of equal codes, here the latest use: A, B, A, C becomes C, A, B.
    return [...new Set(used.reverse())].slice(0, 8).map(itemOf)
  },
  'api/app/functions/functionsApi/saveRecentUse'({ data, user }) {
    // ownCode throws before anything is pushed.
    uses.push({ userId: user.id, code: ownCode(user, data.resourceId) })
    return null
  }
})
