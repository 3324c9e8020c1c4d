/*
 * Ties the paths of the message centre to their components, each imported only when its page is
 * needed. Where several paths share a component, a small helper fixes the props that set them
 * apart, while other entries state the query that their page takes. The type of the resulting
 * table is then merged into navigation's `Pages`, so paths and queries are declared in one place.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { NoticeChannel, WorkNotice } from '@/shared/notices/notices'

/**
 * The props belong to the path and not to the query, so whoever opens one of these pages needn't
 * name the channel.
 */
const notices = (channel: NoticeChannel, title: string) =>
  page(() => import('./NoticesPage.vue'), { props: { channel, title } })

/**
 * The title is all that differs between the three paths that use this.
 */
const sample = (title: string) => page(() => import('./SampleArticlePage.vue'), { props: { title } })

export const routes = {
  'pages/massage/messageindex': page(() => import('./MessagesPage.vue')),
  'pages/mine/mineList/info/infoList/infoList': page(() => import('./MessageCentrePage.vue')),

  'pages/mine/mineList/info/infoList/system/system': notices('SYSTEM', '系统消息'),
  'pages/mine/mineList/info/infoList/work/work': notices('WORK', '工作通知'),
  'pages/mine/mineList/info/infoList/workOrder/workOrder': notices('WORK_ORDER', '工单消息'),
  'pages/mine/mineList/info/infoList/abarbeitung/abarbeitung': notices('NOTICE', '整改通知书'),
  'pages/mine/mineList/info/infoList/earlywarn/earlywarn': notices('EARLYWARN', '预警消息'),
  'pages/mine/mineList/info/infoList/earlywarn/details': page<{
    /**
     * May be missing, so the page can't count on it; the notice's text comes along in the query
     * instead.
     */
    id?: string
    notice: Pick<Received<WorkNotice>, 'title' | 'content' | 'date'>
  }>(() => import('./EarlyWarningPage.vue')),

  'pages/mine/mineList/info/infoList/system/detail/detail': sample('系统消息详情页'),
  'pages/mine/mineList/info/infoList/work/detail/detail': sample('工作通知详情页'),
  'pages/mine/mineList/info/infoList/workOrder/detail/detail': sample('工单消息详情页'),

  'pages/mine/mineList/info/infoList/tease/tease': page(() => import('./ComplaintsPage.vue')),
  'pages/mine/mineList/info/infoList/tease/detail/detail': page<{ eventId: string; aid: string }>(
    () => import('./ComplaintPage.vue')
  ),

  'pages/mine/mineList/info/infoList/abarbeitung/details': page<{ id: string }>(
    () => import('./rectification/RectificationNoticePage.vue')
  ),
  'pages/mine/mineList/info/infoList/abarbeitung/forward': page<{ noticeId: string }>(
    () => import('./rectification/ForwardPage.vue')
  ),
  'pages/mine/mineList/info/infoList/abarbeitung/addFastUse': page<{ id?: string; content?: string }>(
    () => import('./rectification/PhraseFormPage.vue')
  ),
  'pages/mine/mineList/info/infoList/abarbeitung/manageFastUse': page(() => import('./rectification/PhrasesPage.vue'))
}

declare module '@/core/navigation' {
  // An interface, as only interfaces merge with the one declared in navigation.
  interface Pages extends RoutesOf<typeof routes> {}
}
