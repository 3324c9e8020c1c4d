/*
 * Registers the function pages under their addresses, each imported when its loader runs, and
 * merges their types into Pages for typed navigation.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/work/moreFunctionList': page(() => import('./AllFunctionsPage.vue')),
  'pages/index/workList/menuChoose/menuChoose': page(() => import('./CommonFunctionsPage.vue')),
  'pages/index/index': page(() => import('./ExternalHomePage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
