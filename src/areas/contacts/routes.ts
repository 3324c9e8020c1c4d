import type { PageLoader } from '@/platform/pages'

export const routes: Record<string, PageLoader> = {
  'pages/addressList/switchUnit/switchUnit': () => import('./SwitchUnitPage.vue')
}
