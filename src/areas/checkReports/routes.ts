/*
 * Ties the paths for check reports to their pages. Three of them share one list component and
 * differ only in the `name` it gets as a prop, while creating a report and reading one have
 * components of their own.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { ListName } from './lists'
import type { ReportRole } from './steps'

/**
 * `ListName` comes from the lists themselves, so a misspelt name fails to compile.
 */
const listPage = (name: ListName) => page(() => import('./ReportListPage.vue'), { props: { name } })

export const routes = {
  'pages/index/workList/inspectionNew/index': listPage('checks'),
  'pages/index/workList/inspectionNew/admin/admin': listPage('receipts'),
  'pages/index/workList/inspectionNew/assess/assess': listPage('assessments'),
  'pages/index/workList/inspectionNew/createCheck/createNewCheck': page(() => import('./CheckReport.vue')),
  'pages/index/workList/inspectionNew/detail/detail': page<{ id: string; type: ReportRole }>(() => import('./ReportPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
