/*
 * Ties the paths of the ski field pages to the modules that draw them and to the queries that they
 * take. The modules are imported through functions, so a page's code isn't loaded before it is
 * asked for. Merging the table's type into Pages makes these paths known to the navigation.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { OnlineSourceQuestion, VisitorQuestion } from './api'

/**
 * Both detail pages draw the same component; the offline prop tells it which visitors are meant.
 */
export const routes = {
  'pages/index/workList/BI/dailyOperation/dailyOperationIndex': page<{ dateParam?: string }>(() => import('./online')),
  'pages/index/workList/BI/dailyOperation/offLinedailyOperationIndex': page<{ dateParam?: string }>(() => import('./offline')),
  'pages/index/workList/BI/dailyReport/dailyReport': page(() => import('./dailyReport')),
  'pages/index/workList/BI/touristSource/touristSource': page(() => import('./onlineSources')),
  'pages/index/workList/BI/touristSource/touristDetail': page<{ optionParam: OnlineSourceQuestion }>(
    () => import('./VisitorsPage.vue')
  ),
  'pages/index/workList/BI/touristSource/outlineTourist/outlineTourist': page(() => import('./offlineSources')),
  'pages/index/workList/BI/touristSource/outlineTourist/outlineDetail': page<{ optionParam: VisitorQuestion }>(
    () => import('./VisitorsPage.vue'),
    { props: { offline: true } }
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
