/*
 * Registers the search page, which can open with or without a search text.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/work/searchPage': page<{ search?: string }>(() => import('./SearchPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
