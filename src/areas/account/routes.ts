import type { PageLoader } from '@/platform/pages'

export const routes: Record<string, PageLoader> = {
  'pages/login/login': () => import('./SignInPage.vue')
}
