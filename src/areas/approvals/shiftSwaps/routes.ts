/*
 * Ties the paths for swapping shifts to their pages: the form, the choice of a partner, the
 * records and a single record. The partner page alone has a second type beside its parameters, and
 * its `undefined` makes callers reckon with nobody being chosen.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { ChangeRecord } from '@/shared/approvals/approvals'
import type { UserRef } from '@/shared/people/people'

export const routes = {
  'pages/index/workList/changeShift/addChangeShift/addChangeShift': page<{ edit?: true; info?: Received<ChangeRecord> }>(
    () => import('./SwapFormPage.vue'),
    { shrinks: true, unwritten: ['info'] }
  ),
  'pages/index/workList/changeShift/selectUser/selectUser': page<{ user?: UserRef }, UserRef | undefined>(
    () => import('./SwapPartnerPage.vue')
  ),
  'pages/index/workList/changeShift/recordList/recordList': page(() => import('./SwapRecordsPage.vue')),
  'pages/index/workList/changeShift/details/details': page<{ id: string }>(() => import('./SwapDetailsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
