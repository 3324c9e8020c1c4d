/*
 * Ties the report paths to their pages: the form and the list open without parameters, the details
 * need the id of a report.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/report/index': page(() => import('./WorkReportFormPage.vue')),
  'pages/index/workList/report/record': page(() => import('./ReportsPage.vue')),
  'pages/index/workList/report/details': page<{ id: string }>(() => import('./WorkReportPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
