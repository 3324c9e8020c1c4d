/*
 * Leads from the search form and the list of searches to the sightings of one search, found by the
 * `id` that saving returns and the list repeats.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/service/face/addFace/addFace': page(() => import('./SearchFormPage.vue')),
  'pages/index/workList/service/face/recordList/recordList': page(() => import('./SearchesPage.vue')),
  'pages/index/workList/service/face/details/details': page<{ id: string }>(() => import('./SightingsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
