/*
 * Registers the workbench, its card editor and the to-do list as lazily imported pages without a
 * query, and merges them into Pages.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/work/workIndex': page(() => import('./WorkbenchPage.vue')),
  'pages/work/editIndexCard': page(() => import('./cards/EditCardsPage.vue')),
  'pages/work/todoList': page(() => import('./todo/TodoListPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
