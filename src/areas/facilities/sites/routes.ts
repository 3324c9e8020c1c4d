/*
 * Three components, for the list, the record and the form, serve the managed points, the survey
 * and the infrastructure. The managed points say in the query which kind is meant; the other paths
 * fix it by a prop. Infrastructure has no path for a form here, since its entry in `siteKinds`
 * leads to the shared one.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

/** The number of a kind of managed point: security posts, cleaning, maintenance and gate points. */
export type PointKind = '1' | '2' | '3' | '4'

/**
 * The value has to be a key of `siteKinds`.
 */
const survey = { props: { kind: 'survey' } }
const infrastructure = { props: { kind: 'infrastructure' } }

export const routes = {
  'pages/index/workList/manage/manageList/manageList': page<{ typeId: PointKind }>(() => import('./SitesPage.vue')),
  'pages/index/workList/manage/details/details': page<{ typeId: PointKind; id: string }>(() => import('./SitePage.vue')),
  'pages/index/workList/manage/addPoint/addPoint': page<{ typeId: PointKind; updateId?: string }>(
    () => import('./SiteFormPage.vue')
  ),
  'pages/index/workList/footprinting/index/index': page(() => import('./SitesPage.vue'), survey),
  'pages/index/workList/footprinting/details/details': page<{ id: string }>(() => import('./SitePage.vue'), survey),
  'pages/index/workList/footprinting/addFootprinting/addFootprinting': page<{ updateId?: string }>(
    () => import('./SiteFormPage.vue'),
    survey
  ),
  'pages/index/workList/infrastructure/index/index': page(() => import('./SitesPage.vue'), infrastructure),
  'pages/index/workList/infrastructure/details/details': page<{ id: string }>(() => import('./SitePage.vue'), infrastructure)
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
