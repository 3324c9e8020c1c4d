/*
 * Ties the paths of the work order pages to their components and to the query each expects. A
 * component is imported inside a function, so its code is loaded when that function is called and
 * not along with this table.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

/**
 * The keys have no leading slash, while openPage is given paths with one. The type argument of
 * page names the query, here an id for the pages about a single record.
 */
export const routes = {
  'pages/index/workList/workOrder/addWorkOrder/workOrder/workOrder': page(() => import('./OrderFormPage.vue'), {
    shrinks: true
  }),
  'pages/index/workList/workOrder/addWorkOrder/recordList/recordList': page(() => import('./RaisedOrdersPage.vue')),
  'pages/index/workList/workOrder/addWorkOrder/details/details': page<{ id: string }>(() => import('./RaisedOrderPage.vue')),
  'pages/index/workList/workOrder/dispose/index/index': page(() => import('./OrdersPage.vue')),
  'pages/index/workList/workOrder/dispose/details/details': page<{ id: string }>(() => import('./OrderPage.vue')),
  'pages/index/workList/workOrder/dispose/finish/finish': page<{ id: string }>(() => import('./FinishPage.vue')),
  'pages/index/workList/workOrder/dispose/recordList/recordList': page(() => import('./FinishedOrdersPage.vue')),
  'pages/index/workList/workOrder/dispose/recordDetails/recordDetails': page<{ id: string }>(
    () => import('./FinishedOrderPage.vue')
  )
}

/**
 * Derived from the table itself, so a route added there is known to navigation without a second
 * entry.
 */
declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
