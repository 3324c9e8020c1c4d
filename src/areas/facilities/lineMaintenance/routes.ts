/*
 * Registers the page for checking a line, which opens with or without an `id`, and the page of one
 * line's log, and adds both paths to `Pages`.
 */
import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { MaintenanceType } from '@/shared/maintenance/maintenance'

export const routes = {
  'pages/index/workList/maintenance/addLine/addLine': page<{ typeMaintenance: MaintenanceType; id?: string }>(
    () => import('./LineCheckPage.vue')
  ),
  'pages/index/workList/maintenance/detailsLine/detailsLine': page<{ maintenanceLineLogId: string }>(
    () => import('./LineMaintenanceLogPage.vue')
  )
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
