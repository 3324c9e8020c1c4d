/*
 * Ties the paths of the form, the list and the single record for clocking in afterwards to their
 * pages. Each component stands behind a dynamic import, and the parameter types reach the rest of
 * the app through the merged `Pages`.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { ReClockInRecord } from '@/shared/approvals/approvals'

export const routes = {
  'pages/index/workList/apply/reClockIn/reClockIn': page<{ edit?: true; info?: Received<ReClockInRecord> }>(
    () => import('./ReClockInFormPage.vue'),
    { shrinks: true, unwritten: ['info'] }
  ),
  'pages/index/workList/apply/reClockIn/recordList': page(() => import('./ReClockInRecordsPage.vue')),
  'pages/index/workList/apply/reClockIn/details': page<{ id: string }>(() => import('./ReClockInDetailsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
