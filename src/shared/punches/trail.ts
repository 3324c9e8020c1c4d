import { myRequest } from '@/core/requests'
import { isClockIn, isLogin } from '@/core/session'
import { followWay, type WayReading } from '@/core/way'
import { ios, switchPlatform } from '@/platform/device'
import { isOnline } from '@/platform/network'

/** Where the user was, and how far they had walked that day. iPhones send the count as text. */
export interface TrailPoint {
  longitude?: number
  latitude?: number
  workSteps: number | string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/clockInApi/saveClockInTrailLog': Post<TrailPoint, null>
  }
}

/** Sends one point of the user's way. Without a position it still carries the steps. */
export async function savePosition({ position, todaySteps = 0 }: WayReading) {
  if (!(await isOnline())) return
  const workSteps = switchPlatform() === ios ? todaySteps.toString() : todaySteps
  await myRequest('POST', 'api/app/work/clockInApi/saveClockInTrailLog', { ...position, workSteps })
}

const isOnDuty = () => isLogin() && Boolean(isClockIn.value)

/** Reports the way of the user every minute, from clocking in to clocking out. */
export const followDuty = () => followWay(isOnDuty, { name: 'duty', interval: 60_000 }, savePosition)
