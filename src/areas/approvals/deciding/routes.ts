/*
 * Ties page paths to the pages on which approvals are listed and decided. `list` and `details`
 * bind a path to a fixed `kind`, handed over as a prop, so one list component and one decision
 * component serve all the kinds. The last path has a list of its own and takes a `typeId` in place
 * of a kind.
 */
import type { RoutesOf } from '@/core/navigation'
import type { ApprovalModel } from '@/core/operations'
import { page } from '@/platform/pages'
import type { TaskRef } from './api'

/** The two pages that all kinds of approval share. Of requisitions, `type` 3 means those for a time. */
const list = (kind: ApprovalModel) =>
  page<{ cur?: number; type?: number }>(() => import('./TasksPage.vue'), { props: { kind } })
/**
 * `type` may arrive as a number or as a string, so a strict comparison with a number has to
 * convert it first.
 */
const details = (kind: ApprovalModel) =>
  page<TaskRef & { type?: number | string }>(() => import('./DecisionPage.vue'), { props: { kind } })

/**
 * A path doesn't always carry the name of its kind: reClockIn leads to `repairCheck`, and
 * sparePartApply to `materialSparePartApply`. Two of the paths for work orders open the same list.
 */
export const routes = {
  'pages/index/workList/approval/leave/index': list('leave'),
  'pages/index/workList/approval/leave/details': details('leave'),
  'pages/index/workList/approval/change/index': list('change'),
  'pages/index/workList/approval/change/details': details('change'),
  'pages/index/workList/approval/workOrder/index': list('workOrder'),
  'pages/index/workList/approval/workOrder/workOrder': list('workOrder'),
  'pages/index/workList/approval/workOrder/details': details('workOrder'),
  'pages/index/workList/approval/schedule/schedule/schedule': list('scheduling'),
  'pages/index/workList/approval/schedule/details': details('scheduling'),
  'pages/index/workList/approval/materialApply/index': list('materialApply'),
  'pages/index/workList/approval/materialApply/details': details('materialApply'),
  'pages/index/workList/approval/sparePartApply/index': list('materialSparePartApply'),
  'pages/index/workList/approval/sparePartApply/details': details('materialSparePartApply'),
  'pages/index/workList/approval/notice/index': list('notice'),
  'pages/index/workList/approval/notice/details': details('notice'),
  'pages/index/workList/approval/reClockIn/reClockIn': list('repairCheck'),
  'pages/index/workList/approval/reClockIn/details': details('repairCheck'),
  'pages/index/workList/approval/index/index': page<{ typeId?: number }>(() => import('./AnyTasksPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
