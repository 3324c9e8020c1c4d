/*
 * Turns a notice's channel and subtype into the page to open for it, by finding a function in a
 * table and calling it with the record's id. `pageOfNotice` picks the table by channel, evens out
 * the id and answers undefined where the table has no entry. Rectification notices skip the
 * tables, since one page serves them whatever their subtype. Functions that branch on the id fall
 * back to a more general page when it is empty; the others ignore it or pass it on as it is.
 */
import type { Target } from '@/core/navigation'
import type { Received } from '@/core/operations'
import type { NoticeSubjects, WorkNotice } from '@/shared/notices/notices'

/** Where a notice leads. The id of the record is empty where it names none. */
type Way = (id: string) => Target

/**
 * Ends in a slash, so what follows must not begin with one: `clockIn/clockIn/clockIn` becomes
 * `/pages/index/workList/clockIn/clockIn/clockIn`.
 */
const pages = '/pages/index/workList/'

/**
 * Typed by the full set of subjects, so one that is added to `NoticeSubjects` without an entry
 * here fails to compile.
 */
const work: Record<NoticeSubjects['WORK'], Way> = {
  securityEvent: () => ({ path: '/pages/security/recordList/recordList' }),
  WORK_ORDER: (id) =>
    id
      ? { path: `${pages}workOrder/receiving/dispose/dispose`, query: { id } }
      : { path: `${pages}workOrder/receiving/recordList/recordList` },
  CLOCK_IN: () => ({ path: `${pages}clockIn/clockIn/clockIn` }),
  SIGN: () => ({ path: `${pages}clockIn/clockIn/clockIn` }),
  STUDY: (id) => ({ path: `${pages}news/details/details`, query: { id } }),
  LEAVE: () => ({ path: `${pages}approval/leave/index` }),
  MY_LEAVE: (id) => (id ? { path: `${pages}leave/details/details`, query: { id } } : { path: `${pages}leave/records/records` }),
  CHANGE: (id) =>
    id ? { path: `${pages}changeShift/details/details`, query: { id } } : { path: `${pages}approval/change/index` },
  MY_CHANGE: (id) =>
    id ? { path: `${pages}changeShift/details/details`, query: { id } } : { path: `${pages}changeShift/recordList/recordList` },
  MEETING: (id) => ({ path: `${pages}meeting/details/details`, query: { id } }),
  MATERIAL_APPLY: () => ({ path: `${pages}approval/materialApply/index` }),
  MATERIAL_SPARE_PART_APPLY: () => ({ path: `${pages}approval/sparePartApply/index` }),
  CHAT_AUTHORITY: () => ({ path: '/pages/mine/mineList/quanxian/quanxian' }),
  MY_SCHEDULING: () => ({ path: '/pages/mine/mineList/waitWork/waitWork' }),
  NOTICE: () => ({ path: '/pages/mine/mineList/info/infoList/abarbeitung/abarbeitung' }),
  DEPT_ASSESSMENT_SCORE: (id) => ({ path: `${pages}departExam/detail/examScore`, query: { id, isSendPerson: false } }),
  // Opens the same page as the entry above; only the query tells that page which of the two cases
  // it has.
  DEPT_ASSESSMENT_SCORE_MANAGER: (id) => ({
    path: `${pages}departExam/detail/examScore`,
    query: { id, isSendPerson: true, isSend: 0 }
  }),
  OFFLINE: () => ({ path: '/pages/personCenter/personCenterIndex' }),
  SYSTEM: () => ({ path: '/pages/mine/mineList/info/infoList/system/system' }),
  REPAIR_CHECK: (id) =>
    id ? { path: `${pages}apply/reClockIn/details`, query: { id } } : { path: `${pages}approval/reClockIn/reClockIn` },
  HANDOVER: () => ({ path: `${pages}handover/handover` }),
  REPORT: (id) => (id ? { path: `${pages}report/details`, query: { id } } : { path: `${pages}report/record` }),
  SECURITYEVENTTASK: (id) =>
    id ? { path: '/pages/security/level/details', query: { id, type: 'ING' } } : { path: '/pages/security/level/list' },
  PATROL_TASK: (id) =>
    id
      ? { path: `${pages}polling/task/pollingTaskDetail`, query: { id, type: 0 } }
      : { path: `${pages}polling/task/pollingTaskIndex` },
  // This and the next three share one page, which gets the subject's own name as `type`.
  ASSESS: (id) => ({ path: `${pages}inspectionNew/detail/detail`, query: { id, type: 'ASSESS' } }),
  INSPECT: (id) => ({ path: `${pages}inspectionNew/detail/detail`, query: { id, type: 'INSPECT' } }),
  ADMIN: (id) => ({ path: `${pages}inspectionNew/detail/detail`, query: { id, type: 'ADMIN' } }),
  INSPECT_DETAILS: (id) => ({ path: `${pages}inspectionNew/detail/detail`, query: { id, type: 'INSPECT_DETAILS' } })
}

/** The same words mean other things here. */
const workOrders: Record<NoticeSubjects['WORK_ORDER'], Way> = {
  WORK_ORDER_AUDIT: () => ({ path: `${pages}approval/maintain/maintainIndex` }),
  PATROL_TASK: work.PATROL_TASK,
  WORK_ORDER: (id) =>
    id ? { path: `${pages}workOrder/trouble/troubleDetail`, query: { id } } : { path: `${pages}workOrder/trouble/troubleIndex` }
}

/** System notices lead nowhere but to articles. */
const system = { STUDY: work.STUDY }

/** These tell of one kind of record each. */
const rectification: Way = (id) => ({ path: `${pages}rectificationNotice/details/noticeDetail`, query: { id } })

/**
 * The keys are widened to any string because a subtype comes from the back end and may be one that
 * no table lists.
 */
const ways: Record<'WORK' | 'WORK_ORDER' | 'SYSTEM', Partial<Record<string, Way>>> = {
  WORK: work,
  WORK_ORDER: workOrders,
  SYSTEM: system
}

/** The page that a notice leads to, if any. */
export function pageOfNotice(
  channel: keyof typeof ways | 'NOTICE',
  { subType = '', applyId }: Received<Pick<WorkNotice, 'subType' | 'applyId'>>
): Target | undefined {
  // The own-property check keeps a subtype such as `constructor` from finding what every object
  // inherits. A missing subtype becomes an empty string, which no table has as a key, so it leads
  // nowhere.
  const way = channel === 'NOTICE' ? rectification : Object.hasOwn(ways[channel], subType) && ways[channel][subType]
  // Both '0' and a missing id count as no record: a `LEAVE`-like entry that branches, such as
  // `MY_LEAVE`, gets '' for '0' and opens the records, but for '57' the details with that id.
  return way ? way(applyId === '0' ? '' : (applyId ?? '')) : undefined
}
