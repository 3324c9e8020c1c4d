/*
 * Maps page paths to functions that import their component when called. The keys are typed as
 * plain `string`, so the compiler doesn't notice a misspelt path.
 */
import type { PageLoader } from '@/platform/pages'

export const routes: Record<string, PageLoader> = {
  'pages/pageCommon/addUser/addUser': () => import('./AddUserPage.vue'),
  'pages/pageCommon/search/search': () => import('./SearchPeoplePage.vue'),
  'pages/pageCommon/showUserList/showUserList': () => import('./ShowUserListPage.vue'),
  'pages/pageCommon/selectDept/selectDept': () => import('./SelectDeptPage.vue'),
  'pages/pageCommon/addSuccess/addSuccess': () => import('./AddSuccessPage.vue'),
  'pages/pageCommon/richText/richText': () => import('./RichTextPage.vue')
}
