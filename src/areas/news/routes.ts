/*
 * Ties the address of each news page to a loader for its component and to the parameters it takes.
 * Every component stands behind a dynamic import, so its code is loaded apart from this table. The
 * addresses here have no leading slash, whereas the statistics home page passes them to openPage
 * with one.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { BehaviorType } from './statistics/api'

export const routes = {
  'pages/news/newsIndex': page(() => import('./NewsPage.vue')),
  'pages/news/editclassify': page(() => import('./ChannelsPage.vue')),
  'pages/index/workList/news/index/index': page(() => import('./AllChannelsPage.vue')),
  'pages/index/workList/news/classify/classify': page<{ id?: string }, { channelId: string; categoryId: string }>(
    () => import('./CategoryPage.vue')
  ),
  'pages/index/workList/news/details/details': page<{ id: string }>(() => import('./chapter/ChapterPage.vue')),
  'pages/index/workList/stats/news/index/index': page(() => import('./statistics/home')),
  'pages/index/workList/stats/news/index/singleRecord': page<{ type: BehaviorType; title: string }>(
    () => import('./statistics/BehavioursPage.vue')
  ),
  'pages/index/workList/stats/news/recordList/records': page(() => import('./statistics/PublishedPage.vue')),
  'pages/index/workList/stats/news/recordList/recordList': page(() => import('./statistics/ViewsPage.vue')),
  'pages/index/workList/stats/news/details/details': page<{ id: string; chapterPubType?: string }>(
    () => import('./statistics/ReadersPage.vue')
  ),
  'pages/mine/mineList/news/news': page<{ index: number }>(() => import('./OwnChaptersPage.vue'))
}

declare module '@/core/navigation' {
  // Derived from the table above, so a route added or changed there reaches the navigation types
  // without a second edit.
  interface Pages extends RoutesOf<typeof routes> {}
}
