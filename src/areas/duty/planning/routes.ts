/*
 * Ties the paths for teams, shift plans and schedules to pages that load on demand. The words in
 * the paths differ from those of the pages: `post` opens the teams, `addPost` the form for a team,
 * and `roster` the plans. The three forms take an optional id, while a schedule's details require
 * one.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/group/manages/index/index': page(() => import('./PostsPage.vue')),
  'pages/index/workList/group/manages/post/post': page<{ postId?: string }>(() => import('./TeamsPage.vue')),
  'pages/index/workList/group/manages/addPost/addPost': page<{ id?: string }>(() => import('./TeamFormPage.vue')),
  'pages/index/workList/group/roster/index/index': page(() => import('./PlansPage.vue')),
  'pages/index/workList/group/roster/addRoster/addRoster': page<{ id?: string }>(() => import('./PlanFormPage.vue')),
  'pages/index/workList/group/scheduling/index/index': page(() => import('./SchedulesPage.vue')),
  'pages/index/workList/group/scheduling/addScheduling/addScheduling': page<{ id?: string }>(
    () => import('./ScheduleFormPage.vue')
  ),
  'pages/index/workList/group/scheduling/details/details': page<{ id: string }>(() => import('./ScheduleDetailsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
