import type { MaintenanceType } from '@/shared/maintenance/maintenance'
import type { UserRef } from '@/shared/people/people'

/** What was found on the way: places that were amiss, places in order, and repairs asked for. */
interface Findings {
  abnormalTimes: number
  normalTimes: number
  matterTimes: number
  /** In minutes */
  useTime: number
}

export interface LineLog extends Findings {
  id: string
  createTime: string
  /** In kilometres */
  lineLength: string
  steps: number
  points: string
  users: UserRef[]
}

interface Begun {
  status: 'UN_FINISH'
  facilitiesType: MaintenanceType
}

interface Reported extends Partial<Findings> {
  status: 'FINISH'
  facilitiesType: MaintenanceType
  id: string
  lineLength: string
  steps: number
  points: string
  userIds: string[]
}

declare module '@/core/operations' {
  interface Operations {
    /** Begins a walk, and reports it at its end. Of one that was begun twice, the first log stays empty, and nobody sees it. */
    'api/app/maintenance/maintenanceLogApi/saveLine': Post<Begun | Reported, { id: string }>
    'api/app/maintenance/maintenanceLogApi/getLineLog': Get<{ maintenanceLineLogId: string }, LineLog>
    /** Gives up a walk that has begun. */
    'api/app/maintenance/maintenanceLogApi/endInspectionLineLog': Post<{ id: string }, null>
  }
}
