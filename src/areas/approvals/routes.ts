import { h } from 'vue'
import type { PageLoader } from '@/platform/pages'
import type { KindName } from './kinds'

const pages = 'pages/index/workList/approval/'

const listOf = (kind: KindName): PageLoader => async () => {
  const { default: TasksPage } = await import('./TasksPage.vue')
  return { default: () => h(TasksPage, { kind }) }
}

const detailsOf = (kind: KindName): PageLoader => async () => {
  const { default: TaskDetailsPage } = await import('./TaskDetailsPage.vue')
  return { default: () => h(TaskDetailsPage, { kind }) }
}

export const routes: Record<string, PageLoader> = {
  [`${pages}leave/index`]: listOf('leave'),
  [`${pages}leave/details`]: detailsOf('leave'),
  [`${pages}change/index`]: listOf('change'),
  [`${pages}change/details`]: detailsOf('change')
}
