/*
 * Leads the addresses of signing in, at a post or on an outing, to their pages. Records and record
 * maps share one component each, and a flag bound here tells it which of the two it shows.
 */
import { pageWith, type PageLoader } from '@/platform/pages'

const pages = 'pages/index/workList/'

const records = (outings: boolean) => pageWith(() => import('./SignInRecordsPage.vue'), { outings })
/**
 * The list in signInFigures/outings.ts opens `details1` with an outing's id, hence the true for
 * that address.
 */
const recordMap = (outing: boolean) => pageWith(() => import('./RecordMapPage.vue'), { outing })

export const routes: Record<string, PageLoader> = {
  [`${pages}signIn/signIn/signIn`]: () => import('./PostSignInPage.vue'),
  [`${pages}signIn/recordList/recordList`]: records(false),
  [`${pages}outSignIn/outSignIn/outSignIn`]: () => import('./OutingSignInPage.vue'),
  [`${pages}outSignIn/recordList/recordList`]: records(true),
  [`${pages}stats/attendance/detailsMap`]: recordMap(false),
  [`${pages}stats/signIn/location/location`]: recordMap(false),
  [`${pages}stats/signIn/details/details1`]: recordMap(true)
}
