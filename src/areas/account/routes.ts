import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/login/login': page(() => import('./SignInPage.vue'), { shrinks: true })
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
