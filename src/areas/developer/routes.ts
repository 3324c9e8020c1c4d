import type { PageLoader } from '@/platform/pages'

/** The page that shows every building block, in development and in tests only. */
export const routes: Record<string, PageLoader> =
  import.meta.env.MODE === 'production' ? {} : { 'pages/developer/blocks': () => import('./BlocksPage.vue') }
