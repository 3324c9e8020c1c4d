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
/** After so many faults the next point is tried, too: if that one is taken, this one was at fault and is dropped. */
const mostFaults = 3

/** What was driven and the back end doesn't have yet, the oldest first: neither the end of a trip nor the next one waits for it. */
const unsent = personalList<TripPoint>('unsent_trip_points')
export const countUnsent = () => unsent.items.length
leavesByItself(() => countUnsent() > 0 && '行驶轨迹')

/** The trip under way. */
export const trip = createWalk<Trip>('vehicle_trip', (point, { id }) => unsent.add({ ...point, vehicleTripLogId: id }))

/** How often in a row the back end itself has failed at the next point */
let faults = 0

async function send(point: TripPoint) {
  const path = 'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet'
  const reply = await myRequest('POST', path, point, { repeated: true })
  // What the back end refuses it would refuse again.
  const isSettled = !reply.error || !(reply.lost || reply.reported)
  if (isSettled) faults = 0
  else if (reply.error && reply.detail) faults += 1
  return isSettled
}

async function sendNext([next, following]: readonly TripPoint[]) {
  if (next && (await send(next))) unsent.dropFirst(1)
  else if (faults >= mostFaults && following && (await send(following))) unsent.dropFirst(2)
  else return false
  return true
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
