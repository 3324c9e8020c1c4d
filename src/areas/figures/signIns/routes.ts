/*
 * Maps the sign-in and post paths to their screens and merges them into `Pages`. Two entries also
 * state the query they need, which types `usePageQuery` in those screens.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { PostQuestion } from './api'

/**
 * The post details query is the question that the posts screen asks plus an `id`, so that screen
 * can spread its question into the link.
 */
export const routes = {
  'pages/index/workList/stats/signIn/index/index': page(() => import('./overview')),
  'pages/index/workList/stats/signIn/index/index1': page(() => import('./outings')),
  'pages/index/workList/stats/signIn/signInClassify/signInClassify': page<{ deptId: string; date: string }>(
    () => import('./byType')
  ),
  'pages/index/workList/stats/signIn/signInDetails/signInDetails': page(() => import('./ranking')),
  'pages/index/workList/stats/arriveAndLeave/arriveAndLeave': page(() => import('./posts')),
  'pages/index/workList/stats/arriveAndLeave/details': page<PostQuestion & { id: string }>(() => import('./postPeople'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
