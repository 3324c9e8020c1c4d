/*
 * Ties the list and the details of each kind of approval to two shared components, which learn
 * from the `kind` prop what they are to show.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { TaskRef } from './api'
import type { KindName } from './kinds'

/** The two pages that all kinds of approval share. */
const list = (kind: KindName) => page<{ cur?: number }>(() => import('./TasksPage.vue'), { props: { kind } })
/**
 * `KindName` also keys `kinds`, so no path can be bound to a kind that has no entry there.
 */
const details = (kind: KindName) => page<TaskRef>(() => import('./TaskDetailsPage.vue'), { props: { kind } })

export const routes = {
  'pages/index/workList/approval/leave/index': list('leave'),
  'pages/index/workList/approval/leave/details': details('leave'),
  'pages/index/workList/approval/change/index': list('change'),
  'pages/index/workList/approval/change/details': details('change')
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
