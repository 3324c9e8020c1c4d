/*
 * Ties three paths to the pages for routine checks. The details demand an `id`, which the records
 * of the list carry; the others take nothing.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/vehicleCheck/index': page(() => import('./RoutineCheckFormPage.vue')),
  'pages/index/workList/vehicleCheck/records': page(() => import('./RoutineChecksPage.vue')),
  'pages/index/workList/vehicleCheck/details': page<{ id: string }>(() => import('./RoutineCheckPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
