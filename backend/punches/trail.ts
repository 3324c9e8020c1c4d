/*
 * Collects the trail points that phones send, each stored with its sender and time of arrival.
 */
import type { TrailPoint } from '../../src/shared/punches/trail'
import type { Handlers } from '../handlers.ts'
import { records } from '../records.ts'

/** The way of everybody on duty, minute by minute. */
export const trail = records((): (TrailPoint & { userId: string; time: Date })[] => [])

export const trailHandlers: Handlers<'api/app/work/clockInApi/saveClockInTrailLog'> = {
  'api/app/work/clockInApi/saveClockInTrailLog'({ data, user, now }) {
    // The data is spread first, so userId and time set here win over fields of the same name.
    trail.push({ ...data, userId: user.id, time: now })
    return null
  }
}
