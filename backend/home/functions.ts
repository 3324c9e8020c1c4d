import { workObjList, type ModuleCode } from '../../src/shared/functions/workObjList.ts'
import { Refusal } from '../handlers.ts'
import { accounts, people, type Person } from '../people/people.ts'

/** The work modules of a department's staff, those used most first. */
const modules: Partial<Record<string, ModuleCode[]>> = {
  管理办公室: ['DAKA', 'QINGJIA', 'HUIYIGUANLI', 'ZHIBANJIHUA', 'GONGZUOHUIBAO', 'WUZISHENLING', 'MEIRIBAOBIAO'],
  安保部: [
    'DAKA',
    'QIANDAO',
    'QINGJIA',
    'JINGQUXUNJIAN',
    'JIAOBAN',
    'JIEBAN',
    'SHIWUZHAOLING',
    'ANQUANXUNCHA',
    'DAOLUXUNCHA',
    'DANGBANRIZHI',
    'YOUKEBAOSUN',
    'ANBAOJIANCHA'
  ],
  票务部: ['DAKA', 'QIANDAO', 'QINGJIA', 'DANGBANRIZHI', 'MIANPIAOTONGJI', 'PIAOWUSHUJU', 'JIAOBAN', 'JIEBAN', 'MENJINJIANCHA'],
  保洁部: ['DAKA', 'QIANDAO', 'QINGJIA', 'WEISHENGJIANCHA', 'XUNJIANRENWU', 'WUZISHENLING', 'BAOJIEDIANWEI'],
  工程维保部: [
    'DAKA',
    'QINGJIA',
    'GUZHANGDANCHULI',
    'XUNJIANRENWU',
    'WANGLUOSHEBEI',
    'JIANKONGXUNJIAN',
    'JICHUSHESHI',
    'GONGDANCHULI',
    'BEIJIANSHENQING',
    'WUZIGUANLI',
    'WUZIFAFANG',
    'ANQUANJIANCHA'
  ],
  车辆运营部: [
    'DAKA',
    'QINGJIA',
    'CHUCHEJIANCHA',
    'CHELIANGXINGCHENG',
    'LICHENGSHANGBAO',
    'JIECHEHAICHE',
    'CHELIANGLIJIAN',
    'CHELIANGDITU'
  ],
  游客服务中心: ['DAKA', 'QIANDAO', 'QINGJIA', 'SHIWUZHAOLING', 'YOUKEBAOSUN', 'RENLIANXUNREN', 'JINGQUJIEDAI'],
  外包保洁组: ['DAKA', 'QIANDAO', 'XUNJIANRENWU', 'BAOSUNBAOXIU']
}

const ofAllStaff: ModuleCode[] = [
  'DIAOBAN',
  'BUKASHENQING',
  'BAOSUNBAOXIU',
  'GONGZUOHUIBAO',
  'HUIYIGUANLI',
  'PEIXUNKU',
  'KAOHEPINGFEN'
]
const ofTeamLeaders: ModuleCode[] = ['BANZUGUANLI', 'ZHIBANJIHUA', 'BANZUPAIBAN']
const ofManagers: ModuleCode[] = [
  'DAKA',
  'QIANDAO',
  'QINGJIA',
  'QINGJIASHENPI',
  'JINGQUXUNJIAN',
  'GUZHANGDANCHULI',
  'XIANCHANGRENYUAN'
]

const allCodes = Object.keys(workObjList) as ModuleCode[]

/** The menu codes of what the person works with. */
export function codesOf({ id, unitId, deptName, leaderId }: Person): ModuleCode[] {
  const own = modules[deptName] ?? []
  if (unitId !== accounts.guard.unitId) return own
  // Whoever reports to the general manager leads a department.
  if (leaderId === people[0]?.id) return [...new Set([...ofManagers, ...allCodes])]
  const leads = people.some((person) => person.leaderId === id)
  return [...new Set([...own, ...ofAllStaff, ...(leads ? ofTeamLeaders : [])])]
}

/** Whether the person may use the work module with this menu code. */
export const mayUse = (user: Person, code: ModuleCode) => codesOf(user).includes(code)

/** The code that somebody names, if they may use what it stands for. */
export function ownCode(user: Person, named: string): ModuleCode {
  const code = codesOf(user).find((own) => own === named)
  if (!code) throw new Refusal('您没有使用该功能的权限')
  return code
}
