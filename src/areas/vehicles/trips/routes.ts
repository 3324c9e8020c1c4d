/*
 * Lists the pages of a trip from departure to arrival, and its records. The way needs the id of
 * its log, while the arrival's figures may be missing, as `findArrival` can't always work out a
 * speed.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/carTravel/index': page(() => import('./DeparturePage.vue')),
  'pages/index/workList/carTravel/travelMap': page<{ vehicleTripLogId: string }>(() => import('./TripPage.vue')),
  'pages/index/workList/carTravel/arrive': page<{ time?: number; mile?: number; speed?: number }>(
    () => import('./ArrivalPage.vue')
  ),
  'pages/index/workList/carTravel/records': page(() => import('./TripRecordsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
