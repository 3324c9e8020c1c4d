/*
 * Ties the staff map and one person's track to their pages; the track needs an `id`, while the
 * name may be left out.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/spotPeople/index/index': page(() => import('./StaffMapPage.vue')),
  'pages/index/workList/spotPeople/details/details': page<{ id: string; name?: string }>(() => import('./StaffTrackPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
