/*
 * Ties the paths of the free ticket pages to their modules.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { Area } from './api'

interface Days {
  startDate: string
  endDate: string
}

/**
 * A second type argument is what the page gives back to choose(): an area or a pair of days for
 * the overview.
 */
export const routes = {
  'pages/index/workList/stats/freeTicket/index/index': page(() => import('./overview')),
  'pages/index/workList/stats/freeTicket/selectArea/selectArea': page<{ selectArea: Area }, Area>(
    () => import('./AreaPage.vue')
  ),
  'pages/index/workList/stats/freeTicket/selectDate': page<{ select: Days }, Days>(() => import('./DaysPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
