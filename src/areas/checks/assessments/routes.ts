/*
 * Maps page paths to components that load only when their import function is called. The type of
 * this map is merged into `Pages`, so a path or type argument changed here changes the types used
 * for navigation too.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { UserRef } from '@/shared/people/people'

export const routes = {
  'pages/mine/mineList/personalAbility/personalAbility': page(() => import('./AssessmentsPage.vue')),
  'pages/mine/mineList/personalAbility/edit': page<{ type: 'MINE' | 'STAFF' }>(() => import('./StaffAssessmentFormPage.vue')),
  'pages/mine/mineList/personalAbility/optionUser': page<{ user?: UserRef }, UserRef>(() => import('./StaffChoicePage.vue')),
  'pages/mine/mineList/personalAbility/record': page(() => import('./AssessmentRecordsPage.vue')),
  'pages/mine/mineList/personalAbility/details': page<{ id: string }>(() => import('./AssessmentPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
