import type { MaintenanceType } from '@/shared/maintenance/maintenance'
import type { UserRef } from '@/shared/people/people'
import { createWalk } from '@/shared/walks/walk'

/** A line along which facilities are checked. `id` is that of the log which the back end has opened for it. */
interface LineCheck {
  id: string
  typeMaintenance: MaintenanceType
  userList: UserRef[]
}

export const lineCheck = createWalk<LineCheck>('maintenance_data')
