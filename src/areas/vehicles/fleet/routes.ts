/*
 * Binds the page paths of the fleet to components, each behind its own dynamic import, and merges
 * the paths with their parameters into `Pages`, so that navigation is type-checked.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

/** The way of one day, or with `from` "map" the one under way. */
interface Track {
  plate: string
  from?: 'manage' | 'map'
  /**
   * Needed for the way of one day, whose log is asked for by plate and day; the one under way
   * takes the plate alone.
   */
  day?: string
  mile?: number
}

export const routes = {
  'pages/index/workList/vehicleManage/index': page(() => import('./FleetPage.vue')),
  'pages/index/workList/vehicleManage/details': page<{ plate: string }>(() => import('./VehiclePage.vue')),
  'pages/index/workList/vehicleManage/miles': page<{ plate: string }>(() => import('./MileageRecordsPage.vue')),
  'pages/index/workList/vehicleManage/track': page<Track>(() => import('./TrackPage.vue')),
  'pages/index/workList/vehicleMap/index': page(() => import('./FleetMapPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
