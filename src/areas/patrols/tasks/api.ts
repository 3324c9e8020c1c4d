/*
 * Types what the back end tells about patrol tasks, the points they cover and the log of checks. A
 * task is fetched by its id, and the same id then asks for its points, narrowed by a filter,
 * either for a list or for a map. All calls here read; none saves a check.
 */
import type { PageData, PageRequest } from '@/core/paging'
import type { Place } from '@/core/points'
import type { CheckResult, MaintenanceType } from '@/shared/maintenance/maintenance'

export interface PatrolTask {
  id: string
  title: string
  /**
   * A closed task says CLOSE where a closed point says CLOSED, so the two statuses can't be
   * compared or share a lookup table.
   */
  status: 'NEW' | 'PATROLING' | 'FINISH' | 'CLOSE' | 'ABORT'
  statusComment: string
  typeComment: string
  inspectionMethodComment?: string
  cycleComment: string
  /** When it is to be walked. */
  startTime: string
  endTime: string
  /** The days that it covers. */
  taskStartTime: string
  taskEndTime: string
  createTime: string
  pointNum: number
  finishNum: number
  notFinishNum: number
  closedNum: number
}

export type PointStatus = 'NEW' | 'FINISH' | 'CLOSED'

/**
 * ALL is only ever asked for; no point has it as its status.
 */
export type PointFilter = PointStatus | 'ALL'

/** A facility that a task asks to be checked. */
export interface TaskPoint extends Place {
  /**
   * Of the point within the task, which a check receives as dotId. The facility itself goes by
   * facilitiesId.
   */
  id: string
  facilitiesId: string
  facilitiesName: string
  facilitiesType: MaintenanceType
  facilitiesTypeId: string
  facilitiesTypeName: string
  identificationCode: string
  status: PointStatus
  statusComment: string
  /**
   * Counts for the look only once the status is FINISH: together with ABNORMAL the point is then
   * shown as amiss instead of done.
   */
  resultValue?: CheckResult
  maintenanceLogId?: string
  closeReason?: string
  smallImage: string
  image: string
  address: string
  ip?: string
}

interface TaskLog extends Place {
  id: string
  /** Spelt so by the back end. */
  inspectTitel: string
  facilitiesTypeName: string
  facilitiesName: string
  result: CheckResult
  smallImage: string
  address: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/inspectionTask/inspectionTaskApi/list': Get<PageRequest & { type: 'NOFINISH' | 'FINISH' }, PageData<PatrolTask>>
    'api/app/inspectionTask/inspectionTaskApi/get': Get<{ id: string }, PatrolTask>
    /** Near the user first. */
    'api/app/inspectionTask/inspectionTaskApi/getPointList': Get<{ id: string; type: PointFilter } & Place, TaskPoint[]>
    'api/app/inspectionTask/inspectionTaskApi/getMapPointList': Get<
      { id: string; type: PointFilter; scenicSpotId: string },
      TaskPoint[]
    >
    'api/app/inspectionTask/inspectionTaskApi/logList': Get<PageRequest, PageData<TaskLog>>
  }
}
