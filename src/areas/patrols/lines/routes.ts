/*
 * Ties the three pages for patrol lines to lazily loaded components and adds them to the
 * navigation types; only the details page takes a parameter, the id.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/pollingManage/recordList/recordList': page(() => import('./LinesPage.vue')),
  'pages/index/workList/pollingManage/details/details': page<{ id: string }>(() => import('./LineDetailsPage.vue')),
  'pages/index/workList/pollingManage/addCircuit/addCircuit': page(() => import('./LineRecorderPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
