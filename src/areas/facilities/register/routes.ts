/*
 * Maps the paths of the facility list, form and details pages to components loaded on demand, with
 * the query that each takes and what the list answers, then merges them into the page types of the
 * navigation.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { FacilityRef } from '@/shared/facilities/facilities'

export const routes = {
  'pages/index/workList/point/recordList/recordList': page<{ typeId?: 2 }, FacilityRef | undefined>(
    () => import('./FacilityListPage.vue')
  ),
  /** With the number of its kind and its id a facility is changed. */
  'pages/index/workList/point/addPoint/addPoint': page<{ type?: 'update'; id?: string; current?: number }>(
    () => import('./FacilityFormPage.vue'),
    { shrinks: true }
  ),
  'pages/index/workList/point/details/details': page<{ id: string; current: number }>(() => import('./FacilityPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
