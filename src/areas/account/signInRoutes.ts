import { page } from '@/platform/pages'

/** Known without an account. */
export const signInRoutes = {
  'pages/login/faceLogin': page(() => import('./face/FaceSignInPage.vue'))
}
