/*
 * Ties the paths for chats, searching in them and groups to components that are imported on
 * demand, and states the query of those pages that take one. The table's type is merged into
 * navigation's `Pages`, so a changed query here shows up as a type error wherever it no longer
 * fits.
 */
import type { RoutesOf } from '@/core/navigation'
import { page, type NoQuery } from '@/platform/pages'
import type { ChatKey, ChatPeer } from '@/shared/chat/chat'
import type { ComplaintTarget } from './api'

/**
 * Adds to the chat's key which kind of chat is searched.
 */
type SearchedChat = ChatKey & { type: 'user' | 'groupChat' }

/**
 * Shared by the three chat pages below, so a change here reaches them all; the other pages go
 * without these options.
 */
const aboveKeyboard = { shrinks: true, withoutAccessoryBar: true }

export const routes = {
  'pages/mine/mineList/info/infoList/user/user': page<{ user: ChatPeer }>(() => import('./PersonChatPage.vue'), aboveKeyboard),
  /** Of a group that there is, or of one that is made of these people. */
  'pages/addressList/groupChat': page<{ id?: string; userList?: readonly string[] }>(
    () => import('./GroupChatPage.vue'),
    aboveKeyboard
  ),
  'pages/addressList/userInfo/chat/chat': page<{ user: { id: string; name?: string } }>(
    () => import('./TextChatPage.vue'),
    aboveKeyboard
  ),

  'pages/mine/mineList/info/infoList/user/searchIndex': page<SearchedChat>(() => import('./ChatSearchPage.vue')),
  'pages/mine/mineList/info/infoList/user/searchByDate': page<NoQuery, string>(() => import('./SearchDayPage.vue')),
  'pages/mine/mineList/info/infoList/user/imageList': page<ChatKey>(() => import('./ChatMediaPage.vue')),
  'pages/mine/mineList/info/infoList/user/complaint': page<ComplaintTarget>(() => import('./ComplainPage.vue')),

  'pages/addressList/workGroup': page(() => import('./GroupsPage.vue')),
  'pages/addressList/groupSet': page<{ id: string }>(() => import('./GroupSettingsPage.vue')),
  'pages/addressList/addPhoneCall': page<{ id: string }>(() => import('./CallMembersPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
