/*
 * Ties three clock-in paths to pages that load on demand. Two paths differ only in their ending:
 * recordList opens the punch history, recordListNew the attendance page.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/clockIn/clockIn/clockIn': page(() => import('./ClockInPage.vue')),
  'pages/index/workList/clockIn/recordList/recordList': page(() => import('./PunchHistoryPage.vue')),
  'pages/index/workList/clockIn/recordList/recordListNew': page(() => import('./AttendancePage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
