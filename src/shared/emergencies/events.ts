import type { PageData, PageRequest } from '@/core/paging'
import type { MapPoint } from '@/core/points'

declare module '@/core/operations' {
  interface Operations {
    'api/app/securityManagement/scenicSpotSecurityEventApi/list': Get<PageRequest, PageData<SecurityEvent>>
  }
}

export type SecurityEventType = 'VIDEO' | 'VOICE' | 'SOS'

/** What a report has brought along, and where it was made. */
export interface EventReport extends MapPoint {
  eventType: SecurityEventType
  /** The video or the recording. */
  url: string
  /** A picture of the video, or of the place. */
  image: string
  /** Length of the recording, in seconds. */
  duration: number
  address: string
}

/** Where the signed-in user stands towards an event. */
export type ResponseStatus = 'YES' | 'NO' | 'OVERTIME'

export interface SecurityEvent extends EventReport {
  id: string
  title: string
  eventTypeComment: string
  securityTypeComment: string
  /** YYYY-MM-DD HH:MM:SS */
  createTime: string
  userName: string
  avatar: string
  deptName: string
  unitName: string
  phone: string
  viewNumber: number
  responseNumber: number
  /** Missing where no response is expected from the user. */
  responseStatus?: ResponseStatus
}
