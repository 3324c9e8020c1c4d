import { watch } from 'vue'
import { getLocation, type LocationFix } from '@/core/location'
import { myRequest } from '@/core/requests'
import { isClockIn, isLogin } from '@/core/session'
import { getTodaySteps } from '@/core/steps'
import { ios, switchPlatform } from '@/platform/device'
import { releaseWakeLock, wakeLock } from '@/platform/native'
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

const intervalTime = 60_000

/** Sends one point of the user's way. Without a position it still carries the steps. */
export async function savePosition(position: LocationFix | false, steps: number) {
  if (!(await isOnline())) return
  const workSteps = switchPlatform() === ios ? String(steps) : steps
  await myRequest('api/app/work/clockInApi/saveClockInTrailLog', { ...position, workSteps }, 'POST')
}

const isOnDuty = () => isLogin() && Boolean(isClockIn.value)

/** Reports the way of the user every minute, from clocking in to clocking out. */
export function followDuty() {
  watch(
    isOnDuty,
    (onDuty, _before, onCleanup) => {
      if (!onDuty) return
      let told = false

      async function report() {
        const [position, steps] = await Promise.all([getLocation(told), getTodaySteps()])
        told ||= !position
        if (isOnDuty()) await savePosition(position, steps)
      }

      const timer = setInterval(report, intervalTime)
      void wakeLock()
      onCleanup(() => {
        clearInterval(timer)
        void releaseWakeLock()
      })
    },
    { immediate: true }
  )
}
