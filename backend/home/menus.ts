/*
 * Builds the function menus and keeps what each person has chosen to have at hand. The groups fix
 * the order of the menus and the parent of a function, while codesOf decides what a person gets to
 * see of them. Choices are one log for all users, in which the last entry of a person counts.
 * Adding, removing and dragging read the current list with commonCodesOf, work out a whole new one
 * and append it through choose. Before the first entry that list is a default made from codesOf,
 * which the first change turns into a choice.
 */
import type { FunctionGroup, GrantedFunction } from '../../src/areas/home/functions/api'
import { approvalKindOf, approvalKinds, approvalModels } from '../../src/shared/approvals/approvalKinds.ts'
import { workObjList, type ModuleCode } from '../../src/shared/functions/workObjList.ts'
import { allow, Envelope, handlers } from '../handlers.ts'
import type { Person } from '../people/people.ts'
import { records } from '../records.ts'
import { codesOf, ownCode } from './functions.ts'

/** The functions by group, as the menus show them. */
const groups = {
  考勤值班: [
    'DAKA',
    'QIANDAO',
    'WAICHUQIANDAO',
    'QINGJIA',
    'DIAOBAN',
    'BUKASHENQING',
    'BANZUGUANLI',
    'BANZUPAIBAN',
    'ZHIBANJIHUA',
    'JIAOBAN',
    'JIEBAN',
    'DANGBANRIZHI',
    'HUIYIGUANLI',
    'GONGZUOHUIBAO',
    'PEIXUNKU'
  ],
  审批: [...approvalModels.map((model) => approvalKinds[model].code), 'WEIXIUSHENHE'],
  工单维修: ['BAOSUNBAOXIU', 'XINZENGGONGDAN', 'GONGDANJIEDAN', 'GONGDANCHULI', 'GUZHANGDANCHULI', 'PAIDANGENZONG'],
  物资: ['WUZIGUANLI', 'WUZISHENLING', 'BEIJIANSHENQING', 'WUZIFAFANG', 'LINSHILINGYONG', 'LINGYONGJILU'],
  巡查检查: [
    'JINGQUXUNJIAN',
    'ANQUANXUNCHA',
    'DAOLUXUNCHA',
    'XUNJIANRENWU',
    'XUNJIANGUANLI',
    'LIANFANGFENQU',
    'WEISHENGJIANCHA',
    'ANBAOJIANCHA',
    'MENJINJIANCHA',
    'ANQUANJIANCHA',
    'ZONGHEBUJIANCHA',
    'BAOGAOGUANLI',
    'BAOGAOSHENHE',
    'KAOHEPINGFEN',
    'ZHENGGAITONGZHI'
  ],
  设施点位: [
    'ANBAOGANGWEI',
    'BAOJIEDIANWEI',
    'WEIBAODIANWEI',
    'MENJINDIANWEI',
    'DIANWEIGUANLI',
    'JIJIANSHESHI',
    'SHIGONGCAIDIAN',
    'JIJIANXUNJIAN',
    'JIANKONGXUNJIAN',
    'WANGLUOXIANLU',
    'WANGLUOSHEBEI',
    'JICHUSHESHI'
  ],
  现场与游客: ['XIANCHANGRENYUAN', 'ZHONGDIANRENYUAN', 'SHIWUZHAOLING', 'YOUKEBAOSUN', 'RENLIANXUNREN'],
  车辆: [
    'CHUCHEJIANCHA',
    'CHELIANGXINGCHENG',
    'CHELIANGLIJIAN',
    'LICHENGSHANGBAO',
    'CHELIANGGUANLI',
    'CHELIANGDITU',
    'JIECHEHAICHE'
  ],
  统计报表: [
    'KAOQINTONGJI',
    'DAKATONGJI',
    'QIANDAOTONGJI',
    'DAOLIGANGTONGJI',
    'XUNJIANTONGJI',
    'WEIBAOTONGJI',
    'ANFANGTONGJI',
    'MIANPIAOTONGJI',
    'QIXUANTONGJI'
  ],
  经营数据: [
    'PIAOWUSHUJU',
    'YOUKEHUAXIANG',
    'JINGQUJIEDAI',
    'GUANGGUANCHE',
    'DAFUTI',
    'XIANSHANGYUNYINGRIBAO',
    'XIANXIAYUNYINGRIBAO',
    'YAOKEFENXI',
    'MEIRIBAOBIAO',
    'YOUKELAIYUAN',
    'XIANXIAYOUKELAIYUAN'
  ]
} as const satisfies Record<string, readonly ModuleCode[]>

type GroupedCode = (typeof groups)[keyof typeof groups][number]

const groupList: [name: string, codes: readonly GroupedCode[]][] = Object.entries(groups)

/**
 * Takes only codes listed in the groups, which is why itemOf doesn't compile for one left out. The
 * first group that has the code wins.
 */
const groupOf = (code: GroupedCode) => groupList.find(([, codes]) => codes.includes(code))?.[0]

/** A function under its group: one that has none doesn't compile. The codes are the ids as well. */
export const itemOf = (code: ModuleCode): GrantedFunction => ({
  resourceId: code,
  code,
  name: workObjList[code].name ?? '要客分析',
  parentCode: groupOf(code)
})

/** So many of those used most are at hand for people who haven't chosen. */
const usual = 7

const choices = records((): { userId: string; codes: ModuleCode[] }[] => [])

/** Approvals wait in the to-do list, too, but for those that only their function leads to. */
function hasTasksOfItsOwn(code: ModuleCode) {
  const { badge } = workObjList[code]
  // For an approval only the apart mark of its kind counts; other badges are enough by themselves.
  const approval = approvalKindOf(badge)
  return approval ? Boolean(approval.apart) : Boolean(badge)
}

/** What somebody keeps at hand, in their order: without a choice of their own, also whatever may wait for them. */
export const commonCodesOf = (user: Person) =>
  choices.findLast(({ userId }) => userId === user.id)?.codes ??
  codesOf(user).filter((code, place) => place < usual || hasTasksOfItsOwn(code))

/**
 * Stores a whole list as the person's new choice. ownCode throws at the first code they may not
 * use, before anything is pushed, and the Set drops repeats but keeps the first place. An empty
 * list is a choice as well: commonCodesOf falls back only when there is no entry.
 */
function choose(user: Person, codes: string[]) {
  choices.push({ userId: user.id, codes: [...new Set(codes.map((code) => ownCode(user, code)))] })
}

/**
 * Goes through the groups, not through codesOf, so menus and their functions come in the order of
 * the groups. A group without a function for the user is left out.
 */
function menuOf(user: Person): FunctionGroup[] {
  const codes = codesOf(user)
  return groupList
    .map(([name, own]) => {
      return { resourceId: name, code: name, name, children: own.filter((code) => codes.includes(code)).map(itemOf) }
    })
    .filter(({ children }) => children.length)
}

/** What has been done is told in words. */
const told = (msg: string) => new Envelope({ data: null, msg })

export const menuOperations = handlers({
  'api/app/functions/functionsApi/getCommonFunctionsAndOther': ({ user }) => [
    { resourceId: '1', name: '常用功能', children: commonCodesOf(user).map(itemOf) },
    ...menuOf(user)
  ],
  'api/app/functions/functionsApi/saveCommonMenu'({ data, user }) {
    choose(user, data.resourceIds)
    return null
  },
  'api/app/functions/functionsApi/commonfunctions': ({ user }) => commonCodesOf(user).map(itemOf),
  'api/app/functions/functionsApi/authFunctions': ({ data: { searchText }, user }) =>
    searchText
      ? codesOf(user)
          .map(itemOf)
          .filter(({ name }) => name?.includes(searchText))
      : menuOf(user),
  'api/app/functions/functionsApi/saveCommonFunctions'({ data, user }) {
    // A function that is at hand already keeps its place, as choose drops the second one.
    choose(user, [...commonCodesOf(user), data.resourceId])
    return told('已设为常用')
  },
  'api/app/functions/functionsApi/deleteCommonFunctions'({ data, user }) {
    // An id that isn't in the list leaves the same codes and isn't refused.
    choose(
      user,
      commonCodesOf(user).filter((code) => code !== data.resourceId)
    )
    return told('已移除常用')
  },
  'api/app/functions/functionsApi/dragCommonFunctions'({ data: { sourceId, targetId }, user }) {
    const codes: string[] = commonCodesOf(user)
    // Taken before the source is removed, so the source ends up where the target was, whichever
    // way it moves: in A, B, C, D, dragging A to C gives B, C, A, D, and dragging D to B gives A,
    // D, B, C.
    const place = codes.indexOf(targetId)
    // Without the check on place, an unknown target would give -1 and put the source before the
    // last function.
    allow(codes.includes(sourceId) && place >= 0)
    choose(user, codes.filter((code) => code !== sourceId).toSpliced(place, 0, sourceId))
    return null
  },
  'api/app/functions/functionsApi/myFunctionConfig': ({ user }) => menuOf(user)
})
