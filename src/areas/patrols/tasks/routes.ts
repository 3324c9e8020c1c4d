/*
 * Ties the pages for patrol tasks to lazily loaded components and adds them with their parameters
 * to the navigation types. The map takes the task's id as pollingId, and as typeId a point filter,
 * not a facility type.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { PointFilter } from './api'

export const routes = {
  'pages/index/workList/polling/task/pollingTaskIndex': page(() => import('./PatrolTasksPage.vue')),
  'pages/index/workList/polling/task/pollingTaskDetail': page<{ id: string; type?: number }>(
    () => import('./PatrolTaskPage.vue')
  ),
  'pages/index/workList/polling/task/pollingList': page(() => import('./TaskLogsPage.vue')),
  'pages/index/workList/polling/task/dotMap': page<{ typeId: PointFilter; pollingId: string }>(
    () => import('./TaskMapPage.vue')
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
