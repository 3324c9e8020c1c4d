/*
 * Builds one lookup table from menu codes to the page that each opens, with a title, an optional
 * query and an optional counter. Entries for approvals are derived from `approvalKinds`, the rest
 * are written out by hand, and both end up in `modules`. Its keys give `ModuleCode`, and
 * `workObjList` exposes the same object under the wider `WorkModule` type. Callers with a code
 * straight from the back end go through `workModule`, which answers undefined for an unknown one.
 * The table is built once, when the module loads, and holds no state of the user.
 */
import type { Target } from '@/core/navigation'
import type { ApprovalModel, CounterKey } from '@/core/operations'
import { approvalKinds, approvalModels } from '../approvals/approvalKinds.ts'

/**
 * Extending `Target` lets an entry go to `openPage` whole, as `useOpenFunction` does, so path and
 * query travel together. Whoever passes on only `path` loses the query, and with it what tells
 * apart modules that share a page.
 */
type WorkModule = Target & {
  /**
   * Optional, since an entry may go without a title, as YAOKEFENXI does. Code that shows it has to
   * cope with undefined.
   */
  name?: string
  /** The counter of what waits there. */
  badge?: CounterKey
}

/**
 * A union of the codes in `approvalKinds`, looked up through each `ApprovalModel`. It is only as
 * narrow as the codes are typed there: were they plain strings, `ModuleCode` would widen to any
 * string and misspelt codes would no longer be caught.
 */
type ApprovalCode = (typeof approvalKinds)[ApprovalModel]['code']

/**
 * Turns the approval kinds from being keyed by model into being keyed by menu code.
 * `Object.fromEntries` forgets the exact keys, so the cast puts them back, and the compiler
 * doesn't check it: `approvalModels` has to name each model of `approvalKinds`, or a code would
 * have a type here but no entry at run time. If two models had the same code, the later one would
 * win.
 */
const approvals = Object.fromEntries(
  approvalModels.map((model) => {
    // `code` becomes the key of the entry, while `list` brings the page that it opens and its
    // query.
    const { code, name, list } = approvalKinds[model]
    // `list` is spread first, so that the title and badge set here win over any of its own. A kind
    // named 请假 would be titled 请假审批, which keeps it apart from the module for applying. The model
    // itself serves as the badge, so each `ApprovalModel` must also be a `CounterKey`.
    return [code, { ...list, name: `${name}审批`, badge: model }]
  })
) as Record<ApprovalCode, WorkModule>

/**
 * Ends in a slash, so the paths below go on without one: `${pages}leave/leave` gives
 * /pages/index/workList/leave/leave.
 */
const pages = '/pages/index/workList/'

/**
 * The approvals come first, so an entry written below with the same code would replace the derived
 * one. Several codes may share a page and differ only in the query: ANBAOGANGWEI and BAOJIEDIANWEI
 * both open manageList, with typeId '1' and '2'. Keep the type of such values as well, as some are
 * strings and others numbers. `satisfies` checks each entry against `WorkModule` yet leaves the
 * exact keys for `ModuleCode`; an annotation with `Record<string, WorkModule>` would lose them.
 */
const modules = {
  ...approvals,
  BUKASHENQING: { name: '补卡申请', path: `${pages}apply/reClockIn/reClockIn` },
  DAKA: { name: '上下班打卡', path: `${pages}clockIn/clockIn/clockIn` },
  QIANDAO: { name: '到离岗签到', path: `${pages}signIn/signIn/signIn` },
  WAICHUQIANDAO: { name: '外出签到', path: `${pages}outSignIn/outSignIn/outSignIn` },
  QINGJIA: { name: '请假', path: `${pages}leave/leave` },
  DIAOBAN: { name: '调班', path: `${pages}changeShift/addChangeShift/addChangeShift` },
  LIANFANGFENQU: { name: '联防分区', path: `${pages}subarea/recordList/recordList` },
  ANBAOGANGWEI: { name: '安保岗位', path: `${pages}manage/manageList/manageList`, query: { typeId: '1' } },
  BAOJIEDIANWEI: { name: '保洁点位', path: `${pages}manage/manageList/manageList`, query: { typeId: '2' } },
  WEIBAODIANWEI: { name: '维保点位', path: `${pages}manage/manageList/manageList`, query: { typeId: '3' } },
  MENJINDIANWEI: { name: '门禁点位', path: `${pages}manage/manageList/manageList`, query: { typeId: '4' } },
  XUNJIANGUANLI: { name: '巡检管理', path: `${pages}pollingManage/recordList/recordList` },
  JIJIANSHESHI: { name: '基建设施', path: `${pages}infrastructure/index/index` },
  HUIYIGUANLI: { name: '会议管理', path: `${pages}meeting/index/index` },
  WUZIGUANLI: { name: '物资管理', path: `${pages}supplies/manages/manage/manage` },
  WUZISHENLING: { name: '物资申领', path: `${pages}supplies/apply/addApply/addApply` },
  BEIJIANSHENQING: { name: '备件申请', path: `${pages}supplies/apply/addApply/addApply`, query: { type: 2 } },
  WUZIFAFANG: { name: '物资发放', path: `${pages}supplies/issue/index`, badge: 'materialHandedOutNum' },
  LINSHILINGYONG: { name: '临时领用', path: `${pages}supplies/apply/addApply/addApply`, query: { type: 3 } },
  LINGYONGJILU: { name: '领用记录', path: `${pages}supplies/apply/recordList/recordList`, query: { type: 4 } },
  BANZUGUANLI: { name: '班组管理', path: `${pages}group/manages/post/post` },
  BANZUPAIBAN: { name: '排班管理', path: `${pages}group/scheduling/index/index` },
  ZHIBANJIHUA: { name: '排班计划', path: `${pages}group/roster/index/index` },
  DANGBANRIZHI: { name: '免票登记', path: `${pages}log/index/index` },
  SHIGONGCAIDIAN: { name: '施工踩点', path: `${pages}footprinting/index/index` },
  XIANCHANGRENYUAN: { name: '管理地图', path: `${pages}spotPeople/index/index` },
  JIAOBAN: { name: '交班', path: `${pages}handover/addHandover` },
  JIEBAN: { name: '接班', path: `${pages}handover/handover`, badge: 'handoverToUserNum' },
  GONGZUOHUIBAO: { name: '工作汇报', path: `${pages}report/index` },
  ZHONGDIANRENYUAN: { name: '重点人员', path: `${pages}keyPerson/keyPersonIndex` },
  WEISHENGJIANCHA: {
    name: '卫生检查',
    path: `${pages}inspection/typeInspection/typeInspection`,
    query: { typeInspect: 'sanitation' }
  },
  ANBAOJIANCHA: {
    name: '安保检查',
    path: `${pages}inspection/typeInspection/typeInspection`,
    query: { typeInspect: 'security' }
  },
  KAOHEPINGFEN: { name: '考核评分', path: `${pages}departExam/index` },
  ZHENGGAITONGZHI: { name: '整改通知', path: `${pages}rectificationNotice/index` },
  MENJINJIANCHA: { name: '门禁检查', path: `${pages}inspection/typeInspection/typeInspection`, query: { typeInspect: 'gate' } },
  ANQUANJIANCHA: {
    name: '安全检查',
    path: `${pages}inspection/typeInspection/typeInspection`,
    query: { typeInspect: 'safety' }
  },
  ZONGHEBUJIANCHA: { name: '综合部检查', path: `${pages}inspectionNew/index` },
  BAOGAOGUANLI: { name: '报告管理', path: `${pages}inspectionNew/admin/admin` },
  BAOGAOSHENHE: { name: '报告审核', path: `${pages}inspectionNew/assess/assess` },
  JIJIANXUNJIAN: { name: '基建巡检', path: `${pages}maintenance/index/index`, query: { typeMaintenance: 'INFRASTRUCTURE' } },
  JIANKONGXUNJIAN: { name: '监控巡检', path: `${pages}maintenance/index/index`, query: { typeMaintenance: 'CAMERA' } },
  WANGLUOXIANLU: { name: '网络线路', path: `${pages}maintenance/index/index`, query: { typeMaintenance: 'NETWORKLINE' } },
  WANGLUOSHEBEI: { name: '网络设备', path: `${pages}maintenance/index/index`, query: { typeMaintenance: 'NETWORKFACILITIES' } },
  JICHUSHESHI: { name: '基础设施', path: `${pages}maintenance/index/index`, query: { typeMaintenance: 'BASICFACILITIES' } },
  MIANPIAOTONGJI: { name: '免票统计', path: `${pages}stats/freeTicket/index/index` },
  QIXUANTONGJI: { name: '企宣统计', path: `${pages}stats/news/index/index` },
  DAKATONGJI: { name: '打卡统计', path: `${pages}stats/clockIn/index/index` },
  QIANDAOTONGJI: { name: '签到统计', path: `${pages}stats/signIn/index/index1` },
  DAOLIGANGTONGJI: { name: '到离岗统计', path: `${pages}stats/arriveAndLeave/arriveAndLeave` },
  XUNJIANTONGJI: { name: '巡检统计', path: `${pages}stats/pollingTask/pollingTaskStatIndex` },
  WEIBAOTONGJI: { name: '维保统计', path: `${pages}stats/maintenanceStat/maintenanceStatIndex` },
  KAOQINTONGJI: { name: '考勤统计', path: `${pages}stats/attendance/attendance` },
  ANFANGTONGJI: { name: '安防统计', path: `${pages}stats/safe/safeIndex` },
  GUANGGUANCHE: { name: '观光车数据', path: `${pages}stats/bus/index/index` },
  DAFUTI: { name: '大扶梯统计', path: `${pages}BI/ladder/index` },
  PIAOWUSHUJU: { name: '票务数据', path: `${pages}stats/tourist/index/index` },
  YOUKEHUAXIANG: { name: '游客画像数据', path: `${pages}BI/touristPhoto/index` },
  JINGQUJIEDAI: { name: '景区接待数据', path: `${pages}BI/scenic/index` },
  XIANSHANGYUNYINGRIBAO: { name: '线上运营日报', path: `${pages}BI/dailyOperation/dailyOperationIndex` },
  XIANXIAYUNYINGRIBAO: { name: '线下运营日报', path: `${pages}BI/dailyOperation/offLinedailyOperationIndex` },
  WEIXIUSHENHE: { name: '维修审核', path: `${pages}approval/maintain/maintainIndex`, badge: 'WEIXIUSHENHE' },
  SHIWUZHAOLING: { name: '拾物招领', path: `${pages}service/service/service`, query: { typeId: 1 } },
  YOUKEBAOSUN: { name: '游客报失', path: `${pages}service/service/service`, query: { typeId: 2 } },
  RENLIANXUNREN: { name: '人脸寻人', path: `${pages}service/face/addFace/addFace` },
  JINGQUXUNJIAN: { name: '安保巡检', path: `${pages}polling/scenics/index/index` },
  BAOSUNBAOXIU: { name: '新增报修单', path: `${pages}polling/repairs/addRepairs/addRepairs` },
  DIANWEIGUANLI: { name: '点位管理', path: `${pages}point/addPoint/addPoint` },
  XUNJIANRENWU: { name: '巡检任务', path: `${pages}polling/task/pollingTaskIndex`, badge: 'XUNJIANRENWU' },
  XINZENGGONGDAN: { name: '新增工单', path: `${pages}workOrder/addWorkOrder/workOrder/workOrder` },
  GONGDANJIEDAN: {
    name: '工单接单',
    path: `${pages}workOrder/receiving/recordList/recordList`,
    badge: 'workOrderAssignNum'
  },
  GONGDANCHULI: { name: '工单处理', path: `${pages}workOrder/dispose/index/index`, badge: 'workOrderHandleNum' },
  GUZHANGDANCHULI: { name: '故障单处理', path: `${pages}workOrder/trouble/troubleIndex`, badge: 'GUZHANGDANCHULI' },
  PAIDANGENZONG: { name: '派单跟踪', path: `${pages}workOrder/sendOrders/recordlist/recordlist` },
  CHUCHEJIANCHA: { name: '出车检查', path: `${pages}checkCar/index` },
  CHELIANGXINGCHENG: { name: '车辆行程', path: `${pages}carTravel/index` },
  CHELIANGLIJIAN: { name: '车辆例检', path: `${pages}vehicleCheck/index` },
  LICHENGSHANGBAO: { name: '里程上报', path: `${pages}vehicleMile/index` },
  CHELIANGGUANLI: { name: '车辆管理', path: `${pages}vehicleManage/index` },
  PEIXUNKU: { name: '培训库', path: `${pages}trainLab/trainLabIndex` },
  CHELIANGDITU: { name: '车辆地图', path: `${pages}vehicleMap/index` },
  JIECHEHAICHE: { name: '接车还车', path: `${pages}lendAndReply/index` },
  ANQUANXUNCHA: { name: '安全巡查', path: `${pages}patrolRoad/index` },
  DAOLUXUNCHA: { name: '道路巡查', path: `${pages}patrolRoad/indexRoad`, query: { pageType: 'ROAD' } },
  YAOKEFENXI: { path: `${pages}BI/importantVisitorAnalyse/importantVisitorAnalyse` },
  MEIRIBAOBIAO: { name: '每日报表', path: `${pages}BI/dailyReport/dailyReport` },
  YOUKELAIYUAN: { name: '线上游客来源', path: `${pages}BI/touristSource/touristSource` },
  XIANXIAYOUKELAIYUAN: { name: '线下游客来源', path: `${pages}BI/touristSource/outlineTourist/outlineTourist` }
} as const satisfies Record<string, WorkModule>

/**
 * Taken from `modules` and not from `workObjList`, whose own type is built on this one. A new
 * entry above joins the union by itself. Codes that arrive at run time are plain strings and need
 * the check in `workModule` before they count as one.
 */
export type ModuleCode = keyof typeof modules

/** The work modules by the menu codes of the back end. */
export const workObjList: Record<ModuleCode, WorkModule> = modules

/** The back end may name some that this version of the app doesn't know. */
export const workModule = (code = ''): WorkModule | undefined =>
  Object.hasOwn(workObjList, code) ? workObjList[code as ModuleCode] : undefined
