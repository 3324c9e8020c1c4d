/*
 * Makes the form, the list and the single record of handovers reachable by path. Only the record
 * needs a parameter, the `id` its request asks for.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/lendAndReply/index': page(() => import('./VehicleHandoverFormPage.vue')),
  'pages/index/workList/lendAndReply/records': page(() => import('./VehicleHandoversPage.vue')),
  'pages/index/workList/lendAndReply/details': page<{ id: string }>(() => import('./VehicleHandoverPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
