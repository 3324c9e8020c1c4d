/*
 * Ties the paths of the attendance and clock-in pages to their modules and to the types of their
 * parameters. The imports stand inside functions, so a module is loaded only when its function is
 * called. The type of the table is then merged into the navigation's Pages, which is how other
 * modules can name a path and get its parameters typed.
 */
import type { RoutesOf } from '@/core/navigation'
import type { PeriodType } from '@/core/periods'
import { page } from '@/platform/pages'
import type { DeptDay, Irregularity, SpotDay } from './api'

/** Whose figures, and of which day. */
interface Of {
  deptId?: string
  date?: string
}

/** The lists of people begin with a tab by its place, or with those on leave. */
interface Lists extends Of {
  index?: number
  /**
   * The same word as the type of the list of people on leave in situations.
   */
  leave?: 'LEAVE'
}

/**
 * Carries a month and a week at once: reportedPeople begins its month with date and its week with
 * startTime, and showType decides which comes first.
 */
interface Report extends Of {
  showType: PeriodType
  /** The kind of people, as those who were late. */
  id: string
  startTime: string
  endTime: string
}

/** Whose month: the pages have two names for it. It begins with a day, YYYY-MM-DD, or with a month. */
interface PersonMonth {
  id?: string
  userId?: string
  date?: string
}
/**
 * One entry for two paths below, so they cannot drift apart in component or parameters. The
 * clock-in details use the same component but need an entry of their own, because they add the
 * clockIns prop.
 */
const personMonth = page<PersonMonth>(() => import('./PersonMonthPage.vue'))

/**
 * The keys have no leading slash, while the calls of openPage write one. Renaming a key means
 * changing those calls and the type arguments of usePageQuery as well.
 */
export const routes = {
  'pages/index/workList/stats/attendance/attendance': page(() => import('./overview')),
  'pages/index/workList/stats/attendance/station': page<Lists>(() => import('./situations')),
  'pages/index/workList/stats/attendance/detailed': page<Lists>(() => import('./punctuality')),
  'pages/index/workList/stats/attendance/roster': page<Of>(() => import('./roster')),
  'pages/index/workList/stats/attendance/reportForm': page<Of>(() => import('./report')),
  'pages/index/workList/stats/attendance/reportFormDetail': page<Report>(() => import('./reportedPeople')),
  'pages/index/workList/stats/attendance/exportForm': page<{ deptId: string; st: string; et: string }>(
    () => import('./ExportFormPage.vue')
  ),
  'pages/index/workList/stats/attendance/formRecords': page(() => import('./ExportRecordsPage.vue')),
  'pages/index/workList/stats/attendance/post': page<Of>(() => import('./posts')),
  'pages/index/workList/stats/attendance/postMap': page<SpotDay & { id: string }>(() => import('./PostMapPage.vue')),
  'pages/index/workList/stats/attendance/details': personMonth,
  'pages/index/workList/stats/clockIn/index/index': page(() => import('./clockIns')),
  'pages/index/workList/stats/clockIn/improperDetails/improperDetails': page<DeptDay & { type: Irregularity }>(
    () => import('./irregularPeople')
  ),
  'pages/index/workList/stats/clockIn/scheduling/scheduling': page<DeptDay & { planId: string; type: 'clockIn' }>(
    () => import('./plannedPeople')
  ),
  'pages/index/workList/stats/clockIn/clockInDetails/clockInDetails': page(() => import('./clockInRanking')),
  'pages/index/workList/stats/clockIn/workerDetails/workerDetails': page(() => import('./clockInDays')),
  'pages/index/workList/stats/clockIn/details/details': page<PersonMonth>(() => import('./PersonMonthPage.vue'), {
    props: { clockIns: true }
  }),
  'pages/index/workList/stats/signIn/details/details': personMonth
}

/**
 * Merges into the existing interface, so it adds these pages without replacing others. It has no
 * effect at run time.
 */
declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
