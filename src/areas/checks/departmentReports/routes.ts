/*
 * Maps page paths to lazily imported components and merges their types into `Pages`. Four paths
 * share the list page and differ by its `name` prop. Two share the report page: one takes the role
 * as `type` in its query, the other has it fixed to RECORD through props.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { ListName } from './lists'
import type { ReportRole } from './steps'

/**
 * `ListName` is also the key type of `reportLists`, so a name without a list there doesn't
 * compile.
 */
const listPage = (name: ListName) => page(() => import('./ReportListPage.vue'), { props: { name } })

/**
 * The addresses in `lists.ts` and `steps.ts` are these keys with a leading slash; they have to
 * change together.
 */
export const routes = {
  'pages/index/workList/inspectionNew/index': listPage('checks'),
  'pages/index/workList/inspectionNew/admin/admin': listPage('receipts'),
  'pages/index/workList/inspectionNew/assess/assess': listPage('assessments'),
  'pages/index/workList/inspectionNew/createCheck/createNewCheck': page(() => import('./CheckReport.vue')),
  'pages/index/workList/inspectionNew/detail/detail': page<{ id: string; type: ReportRole }>(
    () => import('./CheckReportPage.vue')
  ),
  'pages/index/workList/inspection/synthesize/index/index': page(() => import('./CheckStartPage.vue')),
  'pages/index/workList/inspection/synthesize/addInspect/addInspect': page<{ param?: { checkLogId: string } }>(
    () => import('./OpenReportPage.vue')
  ),
  'pages/index/workList/inspection/synthesize/recordList/recordList': listPage('records'),
  'pages/index/workList/inspection/synthesize/details/details': page<{ id: string }>(() => import('./CheckReportPage.vue'), {
    props: { role: 'RECORD' }
  }),
  'pages/index/workList/inspection/synthesize/addProject/addProject': page<{ checkLogId: string }>(
    () => import('./FindingFormPage.vue')
  ),
  'pages/index/workList/inspection/synthesize/selectItem/selectItem': page<
    { params?: { id: string; name?: string } },
    { id: string; name?: string }
  >(() => import('./SubjectPickerPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
