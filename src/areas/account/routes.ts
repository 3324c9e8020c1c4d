/*
 * Maps the account area's addresses to pages that are imported on demand, those for signing in
 * included. The declaration below derives the types of navigation from the same object, so an
 * address added here is known there too.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import { signInRoutes } from './signInRoutes'

export const routes = {
  ...signInRoutes,
  'pages/mine/mineList/faceCollect': page(() => import('./face/FaceCollectionPage.vue')),
  'pages/mine/mineList/setting/setting': page(() => import('./SettingsPage.vue')),
  'pages/mine/mineList/setting/detail/detail': page(() => import('./AccountPage.vue')),
  'pages/mine/mineList/setting/detail/password/password': page(() => import('./PasswordPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
