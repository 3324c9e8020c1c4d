import type { PageLoader } from '@/platform/pages'
import { unbuilt } from './unbuilt'

const areas = import.meta.glob<Record<string, PageLoader>>('./*/routes.ts', { eager: true, import: 'routes' })

const notThereYet: PageLoader = () => import('./NotThereYet.vue')

/** Every page address and the code of its page, which loads when the page is first opened. */
export const loaders: Record<string, PageLoader> = Object.assign(
  Object.fromEntries(unbuilt.map((path) => [path, notThereYet])),
  ...Object.values(areas)
)
