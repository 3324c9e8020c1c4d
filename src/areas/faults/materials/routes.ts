/*
 * Maps the pages for materials, requisitions and handing out to components loaded on demand, and
 * gives their types to the navigation. Several paths take a `type` that picks the kind of
 * requisition, so one page serves them all.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { PickedMaterial } from '@/shared/materials/materials'
import type { RequisitionRecord, RequisitionType } from '@/shared/materials/requisitions'
import type { WorkOrderOption } from './api'

/**
 * The second type parameter is what a page answers to the one that opened it: the material list
 * gives the picked materials, the material form a code, and the work order picker the chosen
 * order.
 */
export const routes = {
  'pages/index/workList/supplies/manages/manage/manage': page<
    { type?: 2 | 3; supplies?: readonly PickedMaterial[] },
    readonly PickedMaterial[]
  >(() => import('./MaterialsPage.vue')),
  'pages/index/workList/supplies/manages/details/details': page<{ id: string }>(() => import('./MaterialDetailsPage.vue')),
  /** Answers the code of what has been saved. */
  'pages/index/workList/supplies/manages/addSupplies/addSupplies': page<
    { id?: string; type?: 'update'; addtype?: 'pageadd' },
    string
  >(() => import('./MaterialFormPage.vue')),

  'pages/index/workList/supplies/apply/addApply/addApply': page<{
    type?: RequisitionType
    workOrderId?: string
    edit?: true
    /**
     * A whole record rather than an id, which is why it is the one entry named under `unwritten`.
     */
    info?: Received<RequisitionRecord>
  }>(() => import('./RequisitionFormPage.vue'), { unwritten: ['info'] }),
  'pages/index/workList/supplies/apply/addWorkOrder/addWorkOrder': page<
    { type?: RequisitionType; workOrder?: string },
    Received<WorkOrderOption>
  >(() => import('./WorkOrderPickerPage.vue')),
  /** With 4, what has been handed out. */
  'pages/index/workList/supplies/apply/recordList/recordList': page<{ type?: RequisitionType | 4 }>(
    () => import('./RequisitionRecordsPage.vue')
  ),
  'pages/index/workList/supplies/apply/details/details': page<{ id: string; type?: RequisitionType | 4 }>(
    () => import('./RequisitionDetailsPage.vue')
  ),

  'pages/index/workList/supplies/issue/index': page(() => import('./HandOutListPage.vue')),
  'pages/index/workList/supplies/issue/issue': page<{ id: string }>(() => import('./HandOutPage.vue')),
  'pages/index/workList/supplies/issue/details': page<{ id: string }>(() => import('./HandOutDetailsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
