/*
 * Ties the paths for checking areas to their pages, from choosing an area through the form to the
 * records. The kind travels as a page parameter, not as a fixed prop, so each path serves all the
 * kinds.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { CheckArea } from './api'
import type { CheckKind } from './kinds'

/**
 * Travels whole under the single parameter `param`, so the form gets the kind and the list of
 * areas together.
 */
interface AreaToCheck {
  typeInspect: CheckKind
  typeId: string
  points: readonly Received<CheckArea>[]
  nowPointIndex: number
}

export const routes = {
  'pages/index/workList/inspection/typeInspection/typeInspection': page<{ typeInspect: CheckKind }>(
    () => import('./AreaTypesPage.vue')
  ),
  'pages/index/workList/inspection/addInspection/addInspection': page<{ param: AreaToCheck }>(
    () => import('./AreaCheckFormPage.vue'),
    { shrinks: true }
  ),
  'pages/index/workList/inspection/recordList/recordList': page<{ typeInspect: CheckKind }>(
    () => import('./CheckRecordsPage.vue')
  ),
  'pages/index/workList/inspection/details/details': page<{ id: string; typeInspect: CheckKind }>(
    () => import('./CheckRecordPage.vue')
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
