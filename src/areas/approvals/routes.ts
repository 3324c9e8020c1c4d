import { pageWith, type PageLoader } from '@/platform/pages'
import type { KindName } from './kinds'

/** The two pages that all kinds of approval share. */
const list = (kind: KindName) => pageWith(() => import('./TasksPage.vue'), { kind })
const details = (kind: KindName) => pageWith(() => import('./TaskDetailsPage.vue'), { kind })

const pages = 'pages/index/workList/approval/'

export const routes: Record<string, PageLoader> = {
  [`${pages}leave/index`]: list('leave'),
  [`${pages}leave/details`]: details('leave'),
  [`${pages}change/index`]: list('change'),
  [`${pages}change/details`]: details('change')
}
