import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

export const routes = {
  'pages/news/newsIndex': page(() => import('./NewsPage.vue')),
  'pages/news/editclassify': page(() => import('./ChannelsPage.vue')),
  'pages/index/workList/news/index/index': page(() => import('./AllChannelsPage.vue')),
  'pages/index/workList/news/classify/classify': page<{ id?: string }, { channelId: string; categoryId: string }>(
    () => import('./CategoryPage.vue')
  ),
  'pages/index/workList/news/details/details': page<{ id: string }>(() => import('./chapter/ChapterPage.vue')),
  'pages/mine/mineList/news/news': page<{ index: number }>(() => import('./OwnChaptersPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
