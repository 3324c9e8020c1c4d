/*
 * Ties the paths of the emergency pages to their modules and parameters.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

interface Kind {
  /** Of the kind; empty for all of them. */
  id: string
  /**
   * Place among day, week, month and year, counted from 0.
   */
  dateIndex: number
  day: string
  /**
   * Empty for a single day, which usePeriodSince turns back into 'DAY'.
   */
  timeType: 'WEEK' | 'MONTH' | 'YEAR' | ''
}

export const routes = {
  'pages/index/workList/stats/safe/safeIndex': page(() => import('./overview')),
  'pages/index/workList/stats/safe/safeDetail': page<Kind>(() => import('./kind')),
  'pages/index/workList/stats/safe/details': page<{ id: string; title: string }>(() => import('./event'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
