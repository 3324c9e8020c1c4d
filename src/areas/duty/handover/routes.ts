/*
 * Ties the handover paths to their pages. Only the details need an id; `type` is either FROM or
 * left out, so the pages must take its absence as the other direction.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/handover/addHandover': page(() => import('./ShiftHandoverFormPage.vue')),
  'pages/index/workList/handover/handover': page<{ type?: 'FROM' }>(() => import('./ShiftHandoversPage.vue')),
  'pages/index/workList/handover/details': page<{ id: string; type?: 'FROM' }>(() => import('./ShiftHandoverPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
