/*
 * Maps two page paths to lazily imported components and merges their types into `Pages`; the page
 * of a single notice needs its `id`.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/rectificationNotice/index': page(() => import('./RectificationTasksPage.vue')),
  'pages/index/workList/rectificationNotice/details/noticeDetail': page<{ id: string }>(
    () => import('./RectificationTaskPage.vue'),
    {
      withoutAccessoryBar: true
    }
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
