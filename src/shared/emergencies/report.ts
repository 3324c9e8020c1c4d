import { getLocation, recentLocation } from '@/core/location'
import type { MapPoint } from '@/core/points'
import { myRequest, type RequestOptions } from '@/core/requests'
import type { SecurityEventType } from './events'

declare module '@/core/operations' {
  interface Operations {
    'api/app/securityManagement/scenicSpotSecurityEventApi/save': Post<NewReport & Partial<MapPoint>, null>
  }
}

interface NewReport {
  eventType: SecurityEventType
  /** The video or the recording. */
  url?: string
  scenicSpotSecurityTypeId: string
}

/** So long help waits for the phone to find out where it is, in milliseconds. */
const patience = 3000

/** Where help is needed, as far as the phone knows. Nobody is asked for anything, nor held up for long. */
export const placeOfEmergency = async (): Promise<Partial<MapPoint>> =>
  recentLocation() ?? ((await getLocation(true, performance.now() + patience)) || {})

/** How every emergency is reported, with a video, a recording or the place alone. */
export async function reportEmergency(report: NewReport, options?: RequestOptions) {
  const { latitude, longitude } = await placeOfEmergency()
  const path = 'api/app/securityManagement/scenicSpotSecurityEventApi/save'
  return myRequest('POST', path, { ...report, latitude, longitude }, options)
}
