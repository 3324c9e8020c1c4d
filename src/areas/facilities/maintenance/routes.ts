/*
 * Registers the pages on which a facility check is prepared, made and looked up, and adds their
 * paths to `Pages`. The type list and the point picker have a second type argument, which matches
 * `item` and `pointValue` of `Check`, so what they yield fits the form unchanged.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { FacilityType, MaintenancePoint, MaintenanceType } from '@/shared/maintenance/maintenance'

/**
 * The kind of maintenance alone is obligatory, so the form must cope with any of the others
 * missing.
 */
interface Check {
  typeMaintenance: MaintenanceType
  item?: Received<FacilityType>
  pointValue?: Received<MaintenancePoint>
  /** The patrol task that asks for the check, and its point. */
  taskId?: string
  dotId?: string
  /**
   * Either true or absent. The type doesn't admit false.
   */
  fromTask?: true
  /** The walk along a line on which it is made. */
  maintenanceLineLogId?: string
}

export const routes = {
  'pages/index/workList/maintenance/index/index': page<
    { typeMaintenance: MaintenanceType; picks?: true },
    Received<FacilityType>
  >(() => import('./FacilityTypesPage.vue')),
  'pages/index/workList/maintenance/addPoint/addPoint': page<Check>(() => import('./FacilityCheckFormPage.vue'), {
    shrinks: true
  }),
  'pages/index/workList/maintenance/selectPoint/selectPoint': page<
    { typeMaintenance: MaintenanceType; facilitiesTypeId: string },
    Received<MaintenancePoint>
  >(() => import('./PointPickerPage.vue')),
  'pages/index/workList/maintenance/recordList/recordList': page<{ typeMaintenance: MaintenanceType }>(
    () => import('./LogListPage.vue')
  ),
  'pages/index/workList/maintenance/details/details': page<{ id: string }>(() => import('./LogDetailsPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
