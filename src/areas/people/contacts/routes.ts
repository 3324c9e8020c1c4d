/*
 * Ties the addresses of the contacts, the directory and the call permissions to pages imported on
 * demand. The type argument of `page` states which parameters an address takes, and the table's
 * own type carries them into `Pages`.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/addressBook/addressBookIndex': page(() => import('./ContactsPage.vue')),
  'pages/addressBook/friend': page(() => import('./IntimacyPage.vue')),
  'pages/addressList/addressList': page(() => import('./DirectoryPage.vue')),
  'pages/addressList/switchUnit/switchUnit': page<{ id?: string; typeId?: 'addUser' }>(() => import('./SwitchUnitPage.vue')),
  /** 1 the user's own department, 2 the people the user has starred */
  'pages/addressList/commonList/commonList': page<{ typeId: 1 | 2 }>(() => import('./PeopleListPage.vue')),
  'pages/addressList/userInfo/userInfo': page<{ id: string }>(() => import('./PersonCardPage.vue')),
  'pages/mine/mineList/quanxian/quanxian': page(() => import('./CallPermissionsPage.vue'))
}

/**
 * Works from the type of `routes`, so an address or parameter changed above changes here too.
 */
declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
