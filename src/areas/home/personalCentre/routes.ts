/*
 * Registers the pages of the personal centre, from profile and feedback to schedule and steps, and
 * merges their types into Pages. Each component is imported only when its loader runs.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

/**
 * The feedback detail can't be opened without an id, whereas the schedule takes an optional date
 * and userId. Addresses have no leading slash here, unlike the paths in menu.ts.
 */
export const routes = {
  'pages/personCenter/personCenterIndex': page(() => import('./PersonalCentrePage.vue')),
  'pages/mine/mineList/mineInfo/mineInfo': page(() => import('./ProfilePage.vue')),
  'pages/mine/mineList/feedback/feedback': page(() => import('./feedback/FeedbackListPage.vue')),
  'pages/mine/mineList/feedback/addFeedback/addFeedback': page(() => import('./feedback/FeedbackFormPage.vue'), {
    shrinks: true
  }),
  'pages/mine/mineList/feedback/detail/detail': page<{ id: string }>(() => import('./feedback/FeedbackPage.vue')),
  'pages/mine/mineList/service/service': page(() => import('./OwnPostsPage.vue')),
  'pages/mine/mineList/waitWork/waitWork': page<{ date?: string; userId?: string }>(() => import('./OwnSchedulePage.vue')),
  'pages/mine/mineList/videoreplay/videoreplay': page(() => import('./CallReplaysPage.vue')),
  'pages/mine/mineList/step/step': page(() => import('./steps/StepsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
