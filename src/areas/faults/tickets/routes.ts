/*
 * Ties each path of this area to the page that it shows, and to the query which that page takes.
 * The components are imported inside functions, so a page is loaded only when its function is
 * called. The type of the table is then merged into the navigation's `Pages`, so paths and queries
 * are declared in one place.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { MaintenanceLog } from '@/shared/maintenance/maintenance'
import type { AuditType } from './api'

/**
 * The type argument of `page` is the query. Flags such as `hideHandleBtn?: true` are either true
 * or left out: `false` wouldn't compile. Other files, such as lists.ts, write these paths as text,
 * so a changed key has to be changed there as well.
 */
export const routes = {
  'pages/index/workList/workOrder/trouble/troubleIndex': page(() => import('./TicketsPage.vue'), { shrinks: true }),
  'pages/index/workList/workOrder/trouble/troubleRecordList': page(() => import('./HandledTicketsPage.vue'), { shrinks: true }),
  'pages/index/workList/polling/repairs/recordList/recordList': page(() => import('./ReportsPage.vue')),
  'pages/index/workList/workOrder/receiving/recordList/recordList': page(() => import('./DispatchPage.vue'), { shrinks: true }),
  'pages/index/workList/workOrder/receiving/recordList/disposeList': page(() => import('./DispatchedPage.vue'), {
    shrinks: true
  }),
  'pages/index/workList/workOrder/sendOrders/recordlist/recordlist': page(() => import('./TrackingPage.vue'), {
    shrinks: true
  }),
  'pages/index/workList/approval/maintain/maintainIndex': page(() => import('./AuditPage.vue'), { shrinks: true }),
  'pages/index/workList/approval/maintain/maintainList': page(() => import('./AuditedPage.vue')),

  'pages/index/workList/workOrder/trouble/troubleDetail': page<{ id: string }>(() => import('./TicketDetailsPage.vue')),
  'pages/index/workList/workOrder/trouble/assessFault': page<{ id: string; type?: 'edit' }>(
    () => import('./FaultAssessmentPage.vue'),
    { shrinks: true }
  ),
  'pages/index/workList/workOrder/trouble/toDeal': page<{ id: string; editsupply?: true }>(
    () => import('./CompletionFormPage.vue'),
    { shrinks: true }
  ),
  'pages/index/workList/workOrder/receiving/dispose/dispose': page<{ id: string; hideHandleBtn?: true }>(
    () => import('./DispatchDetailsPage.vue')
  ),
  'pages/index/workList/workOrder/sendOrders/details/details': page<{ id: string }>(() => import('./TrackingDetailsPage.vue')),
  'pages/index/workList/approval/maintain/maintainDetail': page<{
    /**
     * The two values that lists.ts sends: 'approval' for a record with status NEW, 'process' for
     * the others.
     */
    source: 'approval' | 'process'
    id: string
    type?: AuditType
  }>(() => import('./AuditDetailsPage.vue')),

  'pages/index/workList/polling/repairs/addRepairs/addRepairs': page<{ data?: Received<MaintenanceLog> }>(
    () => import('./FaultReportFormPage.vue'),
    { shrinks: true }
  ),
  'pages/index/workList/polling/repairs/details/details': page<{ id: string }>(() => import('./ReportDetailsPage.vue'))
}

/**
 * Extends the existing module rather than declaring a new one, which works because this file has
 * imports and so is a module itself.
 */
declare module '@/core/navigation' {
  // Has to be an interface, since a type alias can't be merged. The body stays empty: the members
  // come from `routes`.
  interface Pages extends RoutesOf<typeof routes> {}
}
