/*
 * Ties the project figures path to the sample screen and types it for navigation.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/BI/projManage/projManage': page(() => import('./sample'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
