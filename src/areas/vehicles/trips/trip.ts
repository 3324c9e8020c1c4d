import { until, useTimeoutFn } from '@vueuse/core'
import { watch } from 'vue'
import { timeouts } from '@/core/environment'
import { useOnce } from '@/core/once'
import { leavesByItself } from '@/core/onTheWay'
import type { MapPoint } from '@/core/points'
import { myRequest } from '@/core/requests'
import { personalStoredRef, token } from '@/core/session'
import { useOnline } from '@/platform/network'
import { inForeground } from '@/platform/pages'
import { createWalk } from '@/shared/walks/walk'

interface Trip {
  /** Of its log on the back end */
  id: string
  /** How many points of the track that has */
  sent: number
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
/** So often a point is tried before the next one may show that it is itself at fault. */
const mostFaults = 3

/** The trip under way. */
export const trip = createWalk<Trip>('vehicle_trip')

/** Points of earlier trips that the back end doesn't have yet */
const late = personalStoredRef<readonly TripPoint[]>('late_trip_points', [])

function unsentOfTrip(): TripPoint[] {
  const { about, track } = trip
  return about ? track.slice(about.sent).map((point) => ({ ...point, vehicleTripLogId: about.id })) : []
}

/** The oldest first */
const unsent = () => [...late.value, ...unsentOfTrip()]

export const countUnsent = () => late.value.length + unsentOfTrip().length
leavesByItself(() => countUnsent() > 0 && '行驶轨迹')

/** The rest of the track follows by itself, as neither the end of a trip nor the next one waits for it. */
export function endTrip() {
  late.value = unsent()
  trip.forget()
}

export function beginTrip(id: string, leaveSiteId?: string) {
  endTrip()
  trip.begin({ id, sent: 0, leaveSiteId })
}

function drop(count: number) {
  const ofEarlier = Math.min(count, late.value.length)
  if (ofEarlier) late.value = late.value.slice(ofEarlier)
  trip.change({ sent: (trip.about?.sent ?? 0) + count - ofEarlier })
}

/** How often in a row the back end itself has failed at the next point */
let faults = 0

async function send(point: TripPoint) {
  const path = 'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet'
  const reply = await myRequest('POST', path, point, { timeout: timeouts.whileStanding })
  // What the back end refuses it would refuse again.
  const isSettled = !reply.error || !(reply.lost || reply.reported)
  if (isSettled) faults = 0
  else if (reply.error && reply.detail) faults += 1
  return isSettled
}

async function sendNext([next, following]: readonly TripPoint[]) {
  if (next && (await send(next))) drop(1)
  else if (faults >= mostFaults && following && (await send(following))) drop(2)
  else return false
  return true
}

/** Sends what has been driven, in its order. */
const { run: sendTrack } = useOnce(async (): Promise<void> => {
  while (token.value && countUnsent()) if (!(await sendNext(unsent()))) return tryLater()
})

const { start: tryLater } = useTimeoutFn(sendTrack, retryPause, { immediate: false })

watch([() => trip.track.length, token, inForeground, useOnline()], sendTrack, { immediate: true })

/** Waits a little for the track as it is now, so that the back end knows how far the vehicle has come. */
export async function settleTrack() {
  const count = trip.track.length
  const isSent = () => (trip.about?.sent ?? count) >= count
  await Promise.race([sendTrack(), until(isSent).toBe(true, { timeout: patience })])
}
