import type { RoutesOf } from '@/core/navigation'
import { page, type PageRoute } from '@/platform/pages'
import { unbuilt } from './unbuilt'

const areas = import.meta.glob<Record<string, PageRoute>>('./*/routes.ts', { eager: true, import: 'routes' })

const notThereYet = page(() => import('./NotThereYet.vue'))

/** Every page address and the code of its page, which loads when the page is first opened. */
export const routes: Record<string, PageRoute> = Object.assign(
  Object.fromEntries(unbuilt.map((path) => [path, notThereYet])),
  ...Object.values(areas)
)

type Unbuilt = Record<(typeof unbuilt)[number], PageRoute<Record<string, unknown>, unknown>>

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<Unbuilt> {}
}
