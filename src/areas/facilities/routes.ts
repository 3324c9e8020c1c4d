/*
 * Ties the path of the facility list to its page, loaded on demand, and adds it to the
 * navigation's types.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { FacilityRef } from '@/shared/facilities/facilities'

export const routes = {
  'pages/index/workList/point/recordList/recordList': page<{ typeId?: 2 }, FacilityRef | undefined>(
    () => import('./FacilityListPage.vue')
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
