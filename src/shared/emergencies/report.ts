import { getRoughLocation, recentLocation } from '@/core/location'
import { firstPage } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import { listOf, saysOwn } from '@/core/records'
import type { SecurityEventType } from './events'

declare module '@/core/operations' {
  interface Operations {
    'api/app/securityManagement/scenicSpotSecurityEventApi/save': Makes<
      'api/app/securityManagement/scenicSpotSecurityEventApi/list',
      Post<NewReport & Partial<MapPoint>, null>
    >
  }
}

interface NewReport {
  eventType: SecurityEventType
  /** The video or the recording. */
  url?: string
  scenicSpotSecurityTypeId: string
}

/** How every emergency is reported, with a video, a recording or the place alone. */
export const reportPath = 'api/app/securityManagement/scenicSpotSecurityEventApi/save'

/** Where everybody's reports turn up */
export const reports = listOf('api/app/securityManagement/scenicSpotSecurityEventApi/list', firstPage)

export const isOwnReport = saysOwn('userName')

/** So long help waits for the phone to find out where it is, in milliseconds. */
const patience = 3000

/** Where help is needed, as far as the phone knows. Nobody is asked for anything, nor held up for long. */
export const placeOfEmergency = async (): Promise<Partial<MapPoint>> =>
  recentLocation() ?? (await getRoughLocation(patience)) ?? {}
