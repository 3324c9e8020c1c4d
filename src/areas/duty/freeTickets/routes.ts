/*
 * Ties the free ticket paths to their pages. Counting needs the whole gate as `item`, while the
 * list of admissions takes a gate's id, `all` or the question behind a figure.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { AdmissionQuestion, Gate } from './api'

interface Admissions {
  /** Today's of all gates. */
  type?: 'all'
  /** Those behind a figure. */
  params?: AdmissionQuestion
  /** Today's of one gate. */
  entranceAndExitId?: string
  /**
   * These fields are all optional, so the page can't count on any one of them being there.
   */
  scenicSpotName?: string
  nowDate?: string
}

export const routes = {
  'pages/index/workList/log/index/index': page(() => import('./GatesPage.vue')),
  'pages/index/workList/log/details/details': page<{ item: Gate }>(() => import('./CountingPage.vue')),
  'pages/index/workList/log/recordList/recordList': page<Admissions>(() => import('./AdmissionsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
