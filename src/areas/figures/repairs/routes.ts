/*
 * Maps the maintenance statistics path to the overview and makes it known to navigation.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/stats/maintenanceStat/maintenanceStatIndex': page(() => import('./overview'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
