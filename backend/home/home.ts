import type { FunctionItem } from '../../src/shared/functions/api'
import { workObjList } from '../../src/shared/functions/workObjList.ts'
import { Refusal, type Handlers } from '../handlers.ts'
import { accounts, people, type Person } from '../people/people.ts'
import { records } from '../records.ts'
import { countsOf, waitingIn } from './counts.ts'

/** The work modules of a department's staff, those used most first. */
const modules: Record<string, string> = {
  管理办公室: 'DAKA QINGJIA HUIYIGUANLI ZHIBANJIHUA GONGZUOHUIBAO WUZISHENLING MEIRIBAOBIAO',
  安保部:
    'DAKA QIANDAO QINGJIA JINGQUXUNJIAN JIAOBAN JIEBAN SHIWUZHAOLING ANQUANXUNCHA DAOLUXUNCHA DANGBANRIZHI YOUKEBAOSUN',
  票务部: 'DAKA QIANDAO QINGJIA DANGBANRIZHI MIANPIAOTONGJI PIAOWUSHUJU JIAOBAN JIEBAN',
  保洁部: 'DAKA QIANDAO QINGJIA WEISHENGJIANCHA XUNJIANRENWU WUZISHENLING BAOJIEDIANWEI',
  工程维保部: 'DAKA QINGJIA GUZHANGDANCHULI GONGDANJIEDAN GONGDANCHULI XUNJIANRENWU BEIJIANSHENQING WUZIGUANLI WUZIFAFANG',
  车辆运营部: 'DAKA QINGJIA CHUCHEJIANCHA CHELIANGXINGCHENG LICHENGSHANGBAO JIECHEHAICHE CHELIANGLIJIAN CHELIANGDITU',
  游客服务中心: 'DAKA QIANDAO QINGJIA SHIWUZHAOLING YOUKEBAOSUN RENLIANXUNREN JINGQUJIEDAI',
  外包保洁组: 'DAKA QIANDAO XUNJIANRENWU BAOSUNBAOXIU'
}

const ofAllStaff = 'DIAOBAN BUKASHENQING BAOSUNBAOXIU GONGZUOHUIBAO HUIYIGUANLI PEIXUNKU'
const ofManagers = 'DAKA QIANDAO QINGJIA QINGJIASHENPI JINGQUXUNJIAN GUZHANGDANCHULI XIANCHANGRENYUAN'

/** How many stand on the workbench, beside the way to the others. */
const common = 7

function codesOf({ unitId, deptName, leaderId }: Person): string[] {
  const own = modules[deptName]?.split(' ') ?? []
  if (unitId !== accounts.guard.unitId) return own
  const others = ofAllStaff.split(' ')
  // Whoever reports to the general manager leads a department.
  if (leaderId !== people[0]?.id) return [...new Set([...own, ...others])]
  return [...new Set([...ofManagers.split(' '), ...Object.keys(workObjList)])]
}

const itemOf = (code: string): FunctionItem => ({ resourceId: code, code, name: workObjList[code]?.name ?? '要客分析' })

const uses = records(() => [
  ...['BAOSUNBAOXIU', 'JINGQUXUNJIAN', 'DAKA'].map((code) => ({ userId: accounts.guard.id, code })),
  ...['KAOQINTONGJI', 'HUIYIGUANLI', 'QINGJIASHENPI'].map((code) => ({ userId: accounts.manager.id, code }))
])

export const home: Handlers<
  | 'api/app/functions/functionsApi/getWorkbenchMessageTotal'
  | 'api/app/functions/functionsApi/getWorkbenchCommonFunctions'
  | 'api/app/functions/functionsApi/getRecentUse'
  | 'api/app/functions/functionsApi/saveRecentUse'
> = {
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
    if (!codesOf(user).includes(data.resourceId)) throw new Refusal('您没有使用该功能的权限')
    uses.push({ userId: user.id, code: data.resourceId })
    return null
  }
}
