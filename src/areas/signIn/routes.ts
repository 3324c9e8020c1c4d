import { h } from 'vue'
import type { PageLoader } from '@/platform/pages'

const pages = 'pages/index/workList/'

const recordsOf = (outings: boolean): PageLoader => async () => {
  const { default: SignInRecordsPage } = await import('./SignInRecordsPage.vue')
  return { default: () => h(SignInRecordsPage, { outings }) }
}

const mapOf = (outing: boolean): PageLoader => async () => {
  const { default: RecordMapPage } = await import('./RecordMapPage.vue')
  return { default: () => h(RecordMapPage, { outing }) }
}

export const routes: Record<string, PageLoader> = {
  [`${pages}signIn/signIn/signIn`]: () => import('./PostSignInPage.vue'),
  [`${pages}signIn/recordList/recordList`]: recordsOf(false),
  [`${pages}outSignIn/outSignIn/outSignIn`]: () => import('./OutingSignInPage.vue'),
  [`${pages}outSignIn/recordList/recordList`]: recordsOf(true),
  [`${pages}stats/attendance/detailsMap`]: mapOf(false),
  [`${pages}stats/signIn/location/location`]: mapOf(false),
  [`${pages}stats/signIn/details/details1`]: mapOf(true)
}
