/*
 * Ties the paths of the ticket, bus and escalator pages to modules loaded on demand. Each subject
 * has a main page and a details page, and the details pages take the day to begin with.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

/**
 * Despite its name, the category is a day: the one that was tapped in a trend.
 */
interface DayQuery {
  /** YYYY-MM-DD */
  category: string
}

export const routes = {
  'pages/index/workList/stats/tourist/index/index': page(() => import('./tickets')),
  'pages/index/workList/stats/tourist/details': page<DayQuery>(() => import('./ticketSlots')),
  'pages/index/workList/stats/bus/index/index': page(() => import('./buses')),
  'pages/index/workList/stats/bus/details': page<DayQuery>(() => import('./busSlots')),
  'pages/index/workList/BI/ladder/index': page(() => import('./escalator')),
  'pages/index/workList/BI/ladder/details': page<DayQuery>(() => import('./escalatorDay'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
