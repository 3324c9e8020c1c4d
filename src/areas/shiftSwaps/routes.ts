/*
 * Leads the addresses of shift swaps to pages imported on demand. Typed as a plain record of
 * loaders, the table states no parameters per address.
 */
import type { PageLoader } from '@/platform/pages'

export const routes: Record<string, PageLoader> = {
  'pages/index/workList/changeShift/addChangeShift/addChangeShift': () => import('./SwapFormPage.vue'),
  'pages/index/workList/changeShift/selectUser/selectUser': () => import('./SwapPartnerPage.vue'),
  'pages/index/workList/changeShift/recordList/recordList': () => import('./SwapRecordsPage.vue'),
  'pages/index/workList/changeShift/details/details': () => import('./SwapDetailsPage.vue')
}
