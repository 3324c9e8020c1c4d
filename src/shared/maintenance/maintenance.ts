import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { Place } from '@/core/points'

/** What the checks of the maintenance crews are about, and what their pages are called. */
export const maintenanceTitles = {
  INFRASTRUCTURE: '维保巡检',
  CAMERA: '监控巡检',
  NETWORKLINE: '网络线路',
  NETWORKFACILITIES: '网络设备',
  BASICFACILITIES: '基础设施'
} as const

export type MaintenanceType = keyof typeof maintenanceTitles

export type CheckResult = 'NORMAL' | 'ABNORMAL'

/** A kind of facility within a maintenance type, as 球机 is of the cameras. */
export interface FacilityType {
  id: string
  name?: string
}

/** A facility to be checked. */
export interface MaintenancePoint extends Place {
  id: string
  name?: string
  address?: string
  /** Those in the network can be tested from afar. */
  ip?: string
}

/** What a check has found of one item. */
export interface CheckedItem {
  itemName: string
  seq: number
  result: CheckResult
  resultComment: string
  content?: string
}

/** One check of one facility. */
export interface MaintenanceLog extends Place {
  id: string
  result: CheckResult
  facilitiesId: string
  facilitiesName: string
  scenicSpotId: string
  address: string
  /** Addresses of pictures, joined by commas. */
  image: string
  description?: string
  logItemList?: CheckedItem[]
}

/** What was found amiss, in the words of a repair report. */
export const describeFaults = (items: readonly Received<CheckedItem>[] = []) =>
  items
    .filter(({ result }) => result === 'ABNORMAL')
    .map(({ itemName, content, resultComment }) => `${itemName}(${content || resultComment})`)
    .join(',')

const looks = { NORMAL: { kind: 'done', text: '正常' }, ABNORMAL: { kind: 'amiss', text: '异常' } } as const

export const checkStatus = (result?: CheckResult): Status | undefined => result && looks[result]
