/*
 * Ties four test paths to pages that load on demand, and merges them into Pages so that their
 * names are known to the type checker.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/test/index': page(() => import('./LabPage.vue')),
  'pages/test/locationTest': page(() => import('./SystemLocationPage.vue')),
  'pages/test/locationAMapTest': page(() => import('./OwnLocationPage.vue')),
  'pages/index/test/test': page(() => import('./ChartTestPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
