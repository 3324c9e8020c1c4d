import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/handover/addHandover': page(() => import('./HandoverFormPage.vue')),
  'pages/index/workList/handover/handover': page<{ type?: 'FROM' }>(() => import('./HandoversPage.vue')),
  'pages/index/workList/handover/details': page<{ id: string; type?: 'FROM' }>(() => import('./HandoverPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
