/*
 * Maps message and workbench addresses to lazy loaders. The keys are plain strings, so the
 * compiler won't catch a misspelt address.
 */
import type { PageLoader } from '@/platform/pages'

export const routes: Record<string, PageLoader> = {
  'pages/massage/messageindex': () => import('./MessagesPage.vue'),
  'pages/work/workIndex': () => import('./WorkbenchPage.vue'),
  'pages/work/editIndexCard': () => import('./cards/EditCardsPage.vue'),
  'pages/work/todoList': () => import('./todo/TodoListPage.vue')
}
