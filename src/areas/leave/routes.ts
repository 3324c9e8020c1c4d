/*
 * Maps the leave pages, from choosing a type to form, records and details, to loaders that import
 * each one on demand.
 */
import type { PageLoader } from '@/platform/pages'

export const routes: Record<string, PageLoader> = {
  'pages/index/workList/leave/leave': () => import('./LeaveTypesPage.vue'),
  'pages/index/workList/leave/submitLeave/submitLeave': () => import('./LeaveFormPage.vue'),
  'pages/index/workList/leave/records/records': () => import('./LeaveRecordsPage.vue'),
  'pages/index/workList/leave/details/details': () => import('./LeaveDetailsPage.vue')
}
