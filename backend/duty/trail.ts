import type { TrailPoint } from '../../src/shared/punches/trail'
import { handlers } from '../handlers.ts'
import { records } from '../records.ts'

/** The way of everybody on duty, minute by minute. */
export const trail = records((): (TrailPoint & { userId: string; time: Date })[] => [])

export const trailHandlers = handlers({
  'api/app/work/clockInApi/saveClockInTrailLog'({ data, user, now }) {
    trail.push({ ...data, userId: user.id, time: now })
    return null
  }
})
