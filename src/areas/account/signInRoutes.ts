import { page } from '@/platform/pages'
import SignInPage from './SignInPage.vue'

/** Known without an account. */
export const signInRoutes = {
  // Comes with the app: where a session ends, the net may be gone, or the server have a newer app.
  'pages/login/login': page(() => Promise.resolve({ default: SignInPage }), { shrinks: true }),
  'pages/login/faceLogin': page(() => import('./face/FaceSignInPage.vue'))
}
