/*
 * Ties seven paths for sign-ins and their records to four pages. Paths that share a page differ by
 * a fixed prop, which tells it whether outings are meant.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

interface RecordOnMap {
  id: string
  title?: string
  /** Whose record it is: of a punch or of a sign-in. The pages have different names for it. */
  type?: string
  /**
   * Records of punches are opened with `type`, as useOpenPunch does with CLOCKINLOG. Both names
   * are optional, so the map page has to cope with either one.
   */
  clickType?: string
}

const records = (outings: boolean) => page(() => import('./SignInRecordsPage.vue'), { props: { outings } })
const recordMap = (outing: boolean) => page<RecordOnMap>(() => import('./RecordMapPage.vue'), { props: { outing } })

/**
 * The props are set here by path and aren't among the parameters that a caller passes.
 */
export const routes = {
  'pages/index/workList/signIn/signIn/signIn': page(() => import('./PostSignInPage.vue')),
  'pages/index/workList/signIn/recordList/recordList': records(false),
  'pages/index/workList/outSignIn/outSignIn/outSignIn': page(() => import('./OutingSignInPage.vue')),
  'pages/index/workList/outSignIn/recordList/recordList': records(true),
  'pages/index/workList/stats/attendance/detailsMap': recordMap(false),
  'pages/index/workList/stats/signIn/location/location': recordMap(false),
  'pages/index/workList/stats/signIn/details/details1': recordMap(true)
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
