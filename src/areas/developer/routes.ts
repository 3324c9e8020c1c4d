import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

const blocks = { 'pages/developer/blocks': page<{ family?: string }>(() => import('./BlocksPage.vue')) }

/** The page that shows every building block, in development and in tests only. */
export const routes = import.meta.env.MODE === 'production' ? {} : blocks

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof blocks> {}
}
