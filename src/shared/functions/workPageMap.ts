/**
 * Two tables of complete page addresses, one for the lists that keys lead to and one for what the
 * user has submitted. Both build on this prefix, which ends in a slash. Some addresses already
 * carry a query, such as `?type=3`, so a further parameter has to be joined with `&`.
 */
const pages = '/pages/index/workList/'

/** The list that an approval model key or a work key leads to. */
export const workPageMap = {
  materialApply: `${pages}approval/materialApply/index`,
  repairCheck: `${pages}approval/reClockIn/reClockIn`,
  materialSparePartApply: `${pages}approval/sparePartApply/index`,
  materialTemporaryApply: `${pages}approval/materialApply/index?type=3`,
  leave: `${pages}approval/leave/index`,
  change: `${pages}approval/change/index`,
  notice: `${pages}approval/notice/index`,
  meeting: `${pages}meeting/index/index`,
  meetingDetail: `${pages}meeting/details/details`,
  clockIn: `${pages}clockIn/clockIn/clockIn`,
  clockInList: `${pages}clockIn/recordList/recordList`,
  todoList: '/pages/work/todoList'
} as const

/** The user's own submissions by approval model key. */
export const sponsorMap = {
  materialApply: `${pages}supplies/apply/recordList/recordList?type=1`,
  repairCheck: `${pages}apply/reClockIn/recordList`,
  materialSparePartApply: `${pages}supplies/apply/recordList/recordList?type=2`,
  materialTemporaryApply: `${pages}supplies/apply/recordList/recordList?type=3`,
  leave: `${pages}leave/records/records`,
  change: `${pages}changeShift/recordList/recordList`
} as const

/**
 * Covers the keys of `workPageMap` alone. `sponsorMap` has fewer: notice and meeting, for
 * instance, are missing there.
 */
export type WorkPage = keyof typeof workPageMap
