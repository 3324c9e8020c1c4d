/*
 * Registers the version page and the update page, which needs both a url and a description, and
 * merges them into Pages.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/mine/mineList/systemVersion/systemVersion': page(() => import('./VersionPage.vue')),
  'pages/mine/mineList/systemVersion/update/update': page<{ url: string; description: string }>(
    () => import('./UpdatePage.vue')
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
