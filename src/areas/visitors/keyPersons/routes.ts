/*
 * Opens the list of key persons without parameters, and a single one by the `id` that its request
 * asks for.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/keyPerson/keyPersonIndex': page(() => import('./KeyPersonsPage.vue')),
  'pages/index/workList/keyPerson/keyPersonInfo': page<{ id: string }>(() => import('./KeyPersonPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
