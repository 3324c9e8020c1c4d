/*
 * Registers the form and the list of mileage reports; neither path declares parameters, so both
 * open without any.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/vehicleMile/index': page(() => import('./MileageReportFormPage.vue')),
  'pages/index/workList/vehicleMile/recordList': page(() => import('./MileageReportsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
