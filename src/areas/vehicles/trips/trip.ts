import { until, useTimeoutFn } from '@vueuse/core'
import { watch } from 'vue'
import { useSingleRun } from '@/core/singleRun'
import { leavesByItself } from '@/core/onTheWay'
import { personalList } from '@/core/personalList'
import type { MapPoint } from '@/core/points'
import { myRequest } from '@/core/requests'
import { token } from '@/core/session'
import { useOnline } from '@/platform/network'
import { inForeground } from '@/platform/pages'
import { inOneWindow } from '@/platform/storage'
import { createWalk } from '@/shared/walks/walk'

interface Trip {
  /** Of its log on the back end */
  id: string
  /** Where the driver wants to arrive. Until they have chosen, that is the nearest site. */
  siteId?: string
  leaveSiteId?: string
}

interface TripPoint extends MapPoint {
  vehicleTripLogId: string
}

/** While somebody waits for the track to arrive */
const patience = 5000
const retryPause = 20_000
/** So long the back end may fail at a point, or refuse it, before that is given up. */
const longestFault = 60_000

/** What was driven and the back end doesn't have yet, the oldest first: neither the end of a trip nor the next one waits for it. */
const unsent = personalList<TripPoint>('unsent_trip_points')
export const countUnsent = () => unsent.items.length
leavesByItself(() => countUnsent() > 0 && '行驶轨迹')

/** The trip under way. */
export const trip = createWalk<Trip>('vehicle_trip', (point, { id }) => unsent.add({ ...point, vehicleTripLogId: id }))

/** Since when the back end itself is at a loss with the next point */
let failingSince: number | undefined

const send = (point: TripPoint) => myRequest('POST', 'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet', point)

function settle(count: number) {
  failingSince = undefined
  unsent.dropFirst(count)
  return true
}

/** Answers whether it is worth going on. */
async function sendNext([next, following]: readonly TripPoint[]) {
  if (!next) return false
  const reply = await send(next)
  if (!reply.error) return settle(1)
  const isRefused = !reply.lost && !reply.reported
  if (!isRefused && !reply.detail) return false
  failingSince ??= Date.now()
  if (Date.now() - failingSince < longestFault) return false
  // It may itself be at fault.
  if (following && !(await send(following)).error) return settle(2)
  if (isRefused) unsent.dropFirst(1)
  return isRefused
}

/** Sends what has been driven, in its order. */
const { run: sendTrack } = useSingleRun(async (): Promise<void> => {
  const isSent = () => inOneWindow('trip', () => sendNext(unsent.items))
  while (token.value && countUnsent()) if (!(await isSent())) return tryLater()
})

const { start: tryLater } = useTimeoutFn(sendTrack, retryPause, { immediate: false })

watch([() => trip.track.length, token, inForeground, useOnline()], sendTrack, { immediate: true })

/** Waits a little for the track as it is now, so that the back end knows how far the vehicle has come. */
export async function settleTrack() {
  const last = unsent.items.at(-1)
  const isWaiting = () => last !== undefined && unsent.items.includes(last)
  await Promise.race([sendTrack(), until(isWaiting).toBe(false, { timeout: patience })])
}
