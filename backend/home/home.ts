import type { FunctionItem } from '../../src/shared/functions/api'
import { workObjList } from '../../src/shared/functions/workObjList.ts'
import { codesOf, mayUse } from '../functions/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { accounts } from '../people/people.ts'
import { records } from '../records.ts'
import { countsOf, waitingIn } from './counts.ts'

/** How many stand on the workbench, beside the way to the others. */
const common = 7

const itemOf = (code: string): FunctionItem => ({ resourceId: code, code, name: workObjList[code]?.name ?? '要客分析' })

const uses = records(() => [
  ...['BAOSUNBAOXIU', 'JINGQUXUNJIAN', 'DAKA'].map((code) => ({ userId: accounts.guard.id, code })),
  ...['KAOQINTONGJI', 'HUIYIGUANLI', 'QINGJIASHENPI'].map((code) => ({ userId: accounts.manager.id, code }))
])

export const home = handlers({
  'api/app/functions/functionsApi/getWorkbenchMessageTotal': ({ user }) => countsOf(user),
  'api/app/functions/functionsApi/getWorkbenchCommonFunctions': ({ user }) =>
    codesOf(user)
      .slice(0, common)
      .map((code) => ({ ...itemOf(code), messageNum: waitingIn(code, user) })),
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
