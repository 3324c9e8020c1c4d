import type { Address } from '@/core/navigation'
import type { Received } from '@/core/operations'
import type { NoticeSubjects, WorkNotice } from '@/shared/notices/notices'

/** Where a notice leads, and where it leads when it names a record, whose id takes the place of the star. */
type Target = readonly [always: Address, withRecord?: Address]

const work: Record<NoticeSubjects['WORK'], Target> = {
  securityEvent: ['/pages/security/recordList/recordList'],
  WORK_ORDER: [
    '/pages/index/workList/workOrder/receiving/recordList/recordList',
    '/pages/index/workList/workOrder/receiving/dispose/dispose?id=*'
  ],
  CLOCK_IN: ['/pages/index/workList/clockIn/clockIn/clockIn'],
  SIGN: ['/pages/index/workList/clockIn/clockIn/clockIn'],
  STUDY: ['/pages/index/workList/news/details/details?id=*'],
  LEAVE: ['/pages/index/workList/approval/leave/index'],
  MY_LEAVE: ['/pages/index/workList/leave/records/records', '/pages/index/workList/leave/details/details?id=*'],
  CHANGE: ['/pages/index/workList/approval/change/index', '/pages/index/workList/changeShift/details/details?id=*'],
  MY_CHANGE: [
    '/pages/index/workList/changeShift/recordList/recordList',
    '/pages/index/workList/changeShift/details/details?id=*'
  ],
  MEETING: ['/pages/index/workList/meeting/details/details?id=*'],
  MATERIAL_APPLY: ['/pages/index/workList/approval/materialApply/index'],
  MATERIAL_SPARE_PART_APPLY: ['/pages/index/workList/approval/sparePartApply/index'],
  CHAT_AUTHORITY: ['/pages/mine/mineList/quanxian/quanxian'],
  MY_SCHEDULING: ['/pages/mine/mineList/waitWork/waitWork'],
  NOTICE: ['/pages/mine/mineList/info/infoList/abarbeitung/abarbeitung'],
  DEPT_ASSESSMENT_SCORE: ['/pages/index/workList/departExam/detail/examScore?isSendPerson=false&id=*'],
  DEPT_ASSESSMENT_SCORE_MANAGER: ['/pages/index/workList/departExam/detail/examScore?isSendPerson=true&isSend=0&id=*'],
  OFFLINE: ['/pages/personCenter/personCenterIndex'],
  SYSTEM: ['/pages/mine/mineList/info/infoList/system/system'],
  REPAIR_CHECK: [
    '/pages/index/workList/approval/reClockIn/reClockIn',
    '/pages/index/workList/apply/reClockIn/details?id=*'
  ],
  HANDOVER: ['/pages/index/workList/handover/handover'],
  REPORT: ['/pages/index/workList/report/record', '/pages/index/workList/report/details?id=*'],
  SECURITYEVENTTASK: ['/pages/security/level/list', '/pages/security/level/details?id=*&type=ING'],
  PATROL_TASK: [
    '/pages/index/workList/polling/task/pollingTaskIndex',
    '/pages/index/workList/polling/task/pollingTaskDetail?type=0&id=*'
  ],
  ASSESS: ['/pages/index/workList/inspectionNew/detail/detail?type=ASSESS&id=*'],
  INSPECT: ['/pages/index/workList/inspectionNew/detail/detail?type=INSPECT&id=*'],
  ADMIN: ['/pages/index/workList/inspectionNew/detail/detail?type=ADMIN&id=*'],
  INSPECT_DETAILS: ['/pages/index/workList/inspectionNew/detail/detail?type=INSPECT_DETAILS&id=*']
}

/** The same words mean other things here. */
const workOrders: Record<NoticeSubjects['WORK_ORDER'], Target> = {
  WORK_ORDER_AUDIT: ['/pages/index/workList/approval/maintain/maintainIndex'],
  PATROL_TASK: work.PATROL_TASK,
  WORK_ORDER: [
    '/pages/index/workList/workOrder/trouble/troubleIndex',
    '/pages/index/workList/workOrder/trouble/troubleDetail?id=*'
  ]
}

/** System notices lead nowhere but to articles. */
const system = { STUDY: work.STUDY }

/** These tell of one kind of record each. */
const rectification: Target = ['/pages/index/workList/rectificationNotice/details/noticeDetail?id=*']

const targets: Record<'WORK' | 'WORK_ORDER' | 'SYSTEM', Partial<Record<string, Target>>> = {
  WORK: work,
  WORK_ORDER: workOrders,
  SYSTEM: system
}

/** The page that a notice leads to, if any. */
export function pageOfNotice(
  channel: keyof typeof targets | 'NOTICE',
  { subType = '', applyId }: Received<Pick<WorkNotice, 'subType' | 'applyId'>>
): Address | undefined {
  const target = channel === 'NOTICE' ? rectification : Object.hasOwn(targets[channel], subType) && targets[channel][subType]
  if (!target) return undefined
  const id = Number(applyId) === 0 ? '' : String(applyId ?? '')
  const [always, withRecord = always] = target
  return (id ? withRecord : always).replace('*', encodeURIComponent(id)) as Address
}
