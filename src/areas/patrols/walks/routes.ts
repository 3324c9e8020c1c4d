/*
 * Ties the addresses of patrols and of walked lines to pages that are imported when they are
 * needed, together with the parameters that they take and the answers that some give back.
 * src/areas/routes.ts gathers the table by its exported name `routes`, so that name has to stay.
 * From the same table `RoutesOf` derives the entries of `Pages`.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { PatrolType } from './api'
import type { Noting } from './patrolKinds'

/** Without a type it is a safety patrol. */
const patrol = page<{ pageType?: PatrolType }>(() => import('./PatrolPage.vue'))

/**
 * The point pages and the page that ends a patrol both need these, whereas the patrol page can be
 * opened without a type.
 */
interface PartOfPatrol {
  pageType: PatrolType
  inspectionLogId: string
}

/** Answers whether the patrol is to end. */
const point = (photographed: boolean) =>
  page<PartOfPatrol & Noting, boolean>(() => import('./PointPage.vue'), { shrinks: true, props: { photographed } })

/**
 * `index` and `indexRoad` lead to the same page, so the address alone doesn't make it a road
 * patrol; `pageType` has to say so.
 */
export const routes = {
  'pages/index/workList/polling/scenics/index/index': page(() => import('./LinesToWalkPage.vue')),
  'pages/index/workList/polling/scenics/addPolling/addPolling': page<{ id: string }>(() => import('./LinePatrolPage.vue')),
  'pages/index/workList/polling/scenics/recordList/recordList': page(() => import('./LineLogsPage.vue')),
  'pages/index/workList/polling/scenics/details/details': page<{ id: string }>(() => import('./LinePatrolLogPage.vue')),
  'pages/index/workList/patrolRoad/index': patrol,
  'pages/index/workList/patrolRoad/indexRoad': patrol,
  'pages/index/workList/patrolRoad/addDot': point(false),
  'pages/index/workList/patrolRoad/addPointInfo': point(true),
  'pages/index/workList/patrolRoad/confirm': page<PartOfPatrol, 'correct'>(() => import('./PatrolEndPage.vue')),
  'pages/index/workList/patrolRoad/records': page<{ pageType: PatrolType }>(() => import('./PatrolLogsPage.vue')),
  'pages/index/workList/patrolRoad/listDetails': page<{ id: string }>(() => import('./PatrolLogPage.vue')),
  'pages/index/workList/patrolRoad/details': page<{ id: string }>(() => import('./ReplayPage.vue'))
}

/**
 * The interface merges with the one in core, so an address added to the table above is typed
 * without another edit here.
 */
declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
