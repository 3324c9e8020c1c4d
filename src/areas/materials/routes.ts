/*
 * Registers the materials page under its path, loads its component only on demand, and adds the
 * path to the pages that navigation knows.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { PickedMaterial } from '@/shared/materials/materials'

export const routes = {
  'pages/index/workList/supplies/manages/manage/manage': page<
    { type?: 2 | 3; supplies?: readonly PickedMaterial[] },
    readonly PickedMaterial[]
  >(() => import('./MaterialsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
