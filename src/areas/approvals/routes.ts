import { h } from 'vue'
import type { PageLoader } from '@/platform/pages'
import type { KindName } from './kinds'

const list: PageLoader = () => import('./TasksPage.vue')
const details: PageLoader = () => import('./TaskDetailsPage.vue')

/** One of the pages that all kinds of approval share, made for one kind. */
const pageFor =
  (kind: KindName, load: PageLoader): PageLoader =>
  async () => {
    const { default: page } = await load()
    return { default: () => h(page, { kind }) }
  }

const pages = 'pages/index/workList/approval/'

export const routes: Record<string, PageLoader> = {
  [`${pages}leave/index`]: pageFor('leave', list),
  [`${pages}leave/details`]: pageFor('leave', details),
  [`${pages}change/index`]: pageFor('change', list),
  [`${pages}change/details`]: pageFor('change', details)
}
