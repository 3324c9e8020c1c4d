import { workObjList } from '../../src/shared/functions/workObjList.ts'
import { accounts, people, type Person } from '../people/people.ts'

/** The work modules of a department's staff, those used most first. */
const modules: Record<string, string> = {
  管理办公室: 'DAKA QINGJIA HUIYIGUANLI ZHIBANJIHUA GONGZUOHUIBAO WUZISHENLING MEIRIBAOBIAO',
  安保部:
    'DAKA QIANDAO QINGJIA JINGQUXUNJIAN JIAOBAN JIEBAN SHIWUZHAOLING ANQUANXUNCHA DAOLUXUNCHA DANGBANRIZHI YOUKEBAOSUN ANBAOJIANCHA',
  票务部: 'DAKA QIANDAO QINGJIA DANGBANRIZHI MIANPIAOTONGJI PIAOWUSHUJU JIAOBAN JIEBAN MENJINJIANCHA',
  保洁部: 'DAKA QIANDAO QINGJIA WEISHENGJIANCHA XUNJIANRENWU WUZISHENLING BAOJIEDIANWEI',
  工程维保部:
    'DAKA QINGJIA GUZHANGDANCHULI XUNJIANRENWU WANGLUOSHEBEI JIANKONGXUNJIAN JICHUSHESHI GONGDANCHULI BEIJIANSHENQING WUZIGUANLI WUZIFAFANG ANQUANJIANCHA',
  车辆运营部: 'DAKA QINGJIA CHUCHEJIANCHA CHELIANGXINGCHENG LICHENGSHANGBAO JIECHEHAICHE CHELIANGLIJIAN CHELIANGDITU',
  游客服务中心: 'DAKA QIANDAO QINGJIA SHIWUZHAOLING YOUKEBAOSUN RENLIANXUNREN JINGQUJIEDAI',
  外包保洁组: 'DAKA QIANDAO XUNJIANRENWU BAOSUNBAOXIU'
}

const ofAllStaff = 'DIAOBAN BUKASHENQING BAOSUNBAOXIU GONGZUOHUIBAO HUIYIGUANLI PEIXUNKU KAOHEPINGFEN'
const ofTeamLeaders = 'BANZUGUANLI ZHIBANJIHUA BANZUPAIBAN'
const ofManagers = 'DAKA QIANDAO QINGJIA QINGJIASHENPI JINGQUXUNJIAN GUZHANGDANCHULI XIANCHANGRENYUAN'

/** The menu codes of what the person works with. */
export function codesOf({ id, unitId, deptName, leaderId }: Person): string[] {
  const own = modules[deptName]?.split(' ') ?? []
  if (unitId !== accounts.guard.unitId) return own
  const others = ofAllStaff.split(' ')
  if (people.some((person) => person.leaderId === id)) others.push(...ofTeamLeaders.split(' '))
  // Whoever reports to the general manager leads a department.
  if (leaderId !== people[0]?.id) return [...new Set([...own, ...others])]
  return [...new Set([...ofManagers.split(' '), ...Object.keys(workObjList)])]
}

/** Whether the person may use the work module with this menu code. */
export const mayUse = (user: Person, code: string) => codesOf(user).includes(code)
