/*
 * Ties the meeting paths to their pages. The form's id is optional, so it also opens without a
 * meeting, whereas the details can't be opened without one.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/meeting/index/index': page(() => import('./MeetingsPage.vue')),
  'pages/index/workList/meeting/addMeeting/addMeeting': page<{ id?: string }>(() => import('./MeetingFormPage.vue')),
  'pages/index/workList/meeting/details/details': page<{ id: string }>(() => import('./MeetingPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
