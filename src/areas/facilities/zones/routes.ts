/*
 * Maps the list, details and form of the zones to pages loaded on demand; the form takes an
 * `updateId` only when a stored zone is changed.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/subarea/recordList/recordList': page(() => import('./ZonesPage.vue')),
  'pages/index/workList/subarea/details/details': page<{ id: string }>(() => import('./ZoneDetailsPage.vue')),
  'pages/index/workList/subarea/addSubarea/addSubarea': page<{ updateId?: string }>(() => import('./ZoneFormPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
