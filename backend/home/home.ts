import { mayUse } from './functions.ts'
import { commonCodesOf, itemOf } from './menus.ts'
import { allow, handlers } from '../handlers.ts'
import { accounts } from '../people/people.ts'
import { records } from '../records.ts'
import { countsOf, waitingIn } from './counts.ts'

const uses = records(() => [
  ...['BAOSUNBAOXIU', 'JINGQUXUNJIAN', 'DAKA'].map((code) => ({ userId: accounts.guard.id, code })),
  ...['KAOQINTONGJI', 'HUIYIGUANLI', 'QINGJIASHENPI'].map((code) => ({ userId: accounts.manager.id, code }))
])

export const home = handlers({
  'api/app/functions/functionsApi/getWorkbenchMessageTotal': ({ user }) => countsOf(user),
  'api/app/functions/functionsApi/getWorkbenchCommonFunctions': ({ user }) =>
    commonCodesOf(user).map((code) => ({ ...itemOf(code), messageNum: waitingIn(code, user) })),
  'api/app/functions/functionsApi/getRecentUse'({ user }) {
    const used = uses.filter(({ userId }) => userId === user.id).map(({ code }) => code)
    return [...new Set(used.reverse())].slice(0, 8).map(itemOf)
  },
  'api/app/functions/functionsApi/saveRecentUse'({ data, user }) {
    allow(mayUse(user, data.resourceId), '您没有使用该功能的权限')
    uses.push({ userId: user.id, code: data.resourceId })
    return null
  }
})
