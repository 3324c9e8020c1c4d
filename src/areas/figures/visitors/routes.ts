/*
 * Maps the addresses of the visitor pages to loaders that import each page on demand, and adds
 * them to the app-wide Pages type. The type argument of page states which query a page takes, and
 * usePageQuery in origins.ts looks it up by the address.
 */
import type { RoutesOf } from '@/core/navigation'
import type { PeriodType } from '@/core/periods'
import { page } from '@/platform/pages'
import type { VisitPeriod } from './api'

/** A city by its code, or an age group by its name. */
interface OriginQuery {
  /**
   * Decides which optional field counts: code for 'city', ageGroup for 'age'. The compiler doesn't
   * enforce the pairing.
   */
  pageType: 'city' | 'age'
  code?: string
  ageGroup?: string
  /**
   * Belongs to type; the page files it under that key when it sets its first period.
   */
  time: string
  type: PeriodType
  title: string
  /** Of those who came in a second time. */
  source?: 'second'
}

export const routes = {
  'pages/index/workList/BI/scenic/index': page(() => import('./reception')),
  'pages/index/workList/BI/scenic/details': page<{ params: VisitPeriod }>(() => import('./checkIns')),
  'pages/index/workList/BI/importantVisitorAnalyse/importantVisitorAnalyse': page<{ dateParam?: string }>(
    () => import('./important')
  ),
  'pages/index/workList/BI/touristPhoto/index': page(() => import('./portrait')),
  'pages/index/workList/BI/touristPhoto/cityDetail': page<OriginQuery>(() => import('./origins')),
  'pages/index/workList/BI/touristPhoto/details': page(() => import('./sampleMap')),
  'pages/index/workList/BI/touristPhoto/province': page(() => import('./sampleProvince'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
