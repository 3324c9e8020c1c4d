import type { PageRoute } from '@/platform/pages'

const areas = import.meta.glob<Record<string, PageRoute>>('./**/routes.ts', { eager: true, import: 'routes' })

/** Every page address and the code of its page, which loads when the page is first opened. */
export const routes: Record<string, PageRoute> = Object.assign({}, ...Object.values(areas))
