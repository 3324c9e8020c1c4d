/*
 * Maps one page path to the overview and merges it into the shared `Pages` type.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/stats/pollingTask/pollingTaskStatIndex': page(() => import('./overview'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
