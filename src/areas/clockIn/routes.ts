/*
 * Maps page paths to import functions; the plain `string` keys keep the paths out of the map's
 * type.
 */
import type { PageLoader } from '@/platform/pages'

export const routes: Record<string, PageLoader> = {
  'pages/index/workList/clockIn/clockIn/clockIn': () => import('./ClockInPage.vue'),
  'pages/index/workList/clockIn/recordList/recordList': () => import('./PunchHistoryPage.vue'),
  'pages/index/workList/clockIn/recordList/recordListNew': () => import('./AttendancePage.vue')
}
