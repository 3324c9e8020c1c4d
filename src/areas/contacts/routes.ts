/*
 * Ties the one path of contacts to a page that loads on demand, and types its optional parameters.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/addressList/switchUnit/switchUnit': page<{ id?: string; typeId?: 'addUser' }>(() => import('./SwitchUnitPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
