import { getRoughLocation, recentLocation } from '@/core/location'
import type { Received } from '@/core/operations'
import { firstPage } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import { listOf, says } from '@/core/records'
import { userPhoneNumber } from '@/core/session'
import type { SecurityEvent, SecurityEventType } from './events'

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

/** Whether a report is the user's own, wherever they were by then. Names are no proof of that: two guards may share one. */
export function isOwnReport(event: Received<SecurityEvent>, eventType: SecurityEventType, kind?: string) {
  if (!event.phone) return 'untold'
  return event.phone === userPhoneNumber.value && says(event, { eventType, securityTypeComment: kind }) === true
}

/** In milliseconds. A guard on a motorbike is 100 m further by then. */
const justNow = 10_000
/** So long help waits for the phone to find out where it is. */
const patience = 3000

/** Where help is needed, as far as the phone knows. Nobody is asked for anything, nor held up for long. */
export const placeOfEmergency = async (): Promise<Partial<MapPoint>> =>
  recentLocation(justNow) ?? (await getRoughLocation(patience)) ?? recentLocation() ?? {}
