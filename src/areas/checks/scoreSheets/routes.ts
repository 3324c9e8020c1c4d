/*
 * Maps the list and the single sheet to lazily imported components and merges their types into
 * `Pages`; `isSend` is a number, `isSendPerson` a boolean.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/index/workList/departExam/index': page(() => import('./ScoreSheetsPage.vue')),
  'pages/index/workList/departExam/detail/examScore': page<{ id: string; isSendPerson?: boolean; isSend?: 0 | 1 }>(
    () => import('./ScoreSheetPage.vue'),
    { withoutAccessoryBar: true }
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
