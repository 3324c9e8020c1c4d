/*
 * Serves found and lost things with the same three pages, so each must be told the `typeId`; the
 * form may get the `id` of a notice besides.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { TypeId } from './kinds'

interface OfKind {
  /**
   * A number here, but `kindOf` compares it as text.
   */
  typeId: TypeId
}

export const routes = {
  'pages/index/workList/service/service/service': page<OfKind>(() => import('./LostFoundPage.vue')),
  'pages/index/workList/service/service/addService/addService': page<OfKind & { id?: string }>(
    () => import('./NoticeFormPage.vue')
  ),
  'pages/index/workList/service/service/recordList/recordList': page<OfKind>(() => import('./OwnNoticesPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
