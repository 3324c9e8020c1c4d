/*
 * Ties the paths for asking for leave to their pages: the types, the form, the user's records and
 * a single record. Only the form takes options besides its parameters.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { LeaveRecord } from '@/shared/approvals/approvals'
import type { LeaveType } from './api'

export const routes = {
  'pages/index/workList/leave/leave': page(() => import('./LeaveTypesPage.vue')),
  'pages/index/workList/leave/submitLeave/submitLeave': page<{
    item?: Received<LeaveType>
    /**
     * Either `true` or left out; `false` doesn't compile.
     */
    edit?: true
    info?: Received<LeaveRecord>
  }>(() => import('./LeaveFormPage.vue'), { shrinks: true, unwritten: ['info'] }),
  'pages/index/workList/leave/records/records': page(() => import('./LeaveRecordsPage.vue')),
  'pages/index/workList/leave/details/details': page<{ id: string }>(() => import('./LeaveDetailsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
