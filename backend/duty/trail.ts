import type { TrailPoint } from '../../src/shared/punches/trail'
import { dayText } from '../../src/core/dates.ts'
import { handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { records } from '../records.ts'
import { punches } from './clockIn.ts'

/** The way of everybody on duty, minute by minute. */
const trail = records((): (TrailPoint & { userId: string; time: Date })[] => [])

export const metresPerStep = 0.75

export const trailOf = (userId: string) => trail.filter((point) => point.userId === userId && dayText(point.time) === inDays(0))

/** What the phone had counted when work began today. */
export const stepsBefore = (userId: string) =>
  punches.find((punch) => punch.userId === userId && punch.day === inDays(0))?.todaySteps ?? 320

/** Today's steps at work, as far as the phone has told. */
export function workStepsOf(userId: string): number {
  const counted = Number(trailOf(userId).at(-1)?.workSteps ?? 0)
  return Math.max(counted - stepsBefore(userId), 0)
}

export const trailHandlers = handlers({
  'api/app/work/clockInApi/saveClockInTrailLog'({ data, user, now }) {
    trail.push({ ...data, userId: user.id, time: now })
    return null
  }
})
