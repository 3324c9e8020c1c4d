import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { PeriodType } from '@/shared/figures/periods'

/** Whose figures, and of which day. */
interface Of {
  deptId?: string
  date?: string
}

/** The lists of people begin with a tab by its place, or with those on leave. */
interface Lists extends Of {
  index?: number
  leave?: 'LEAVE'
}

interface Report extends Of {
  showType: PeriodType
  /** The kind of people, as those who were late. */
  id: string
  startTime: string
  endTime: string
}

export const routes = {
  'pages/index/workList/stats/attendance/attendance': page(() => import('./overview')),
  'pages/index/workList/stats/attendance/station': page<Lists>(() => import('./situations')),
  'pages/index/workList/stats/attendance/detailed': page<Lists>(() => import('./punctuality')),
  'pages/index/workList/stats/attendance/roster': page<Of>(() => import('./roster')),
  'pages/index/workList/stats/attendance/reportForm': page<Of>(() => import('./report')),
  'pages/index/workList/stats/attendance/reportFormDetail': page<Report>(() => import('./reportedPeople'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
