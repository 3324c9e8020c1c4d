import { until } from '@vueuse/core'
import { watch } from 'vue'
import { useSingleRun } from '@/core/singleRun'
import { leavesByItself } from '@/core/onTheWay'
import { personalList } from '@/core/personalList'
import type { MapPoint } from '@/core/points'
import { sendWhile } from '@/core/polling'
import { exchange, longestHold, myRequest, type RequestOptions } from '@/core/requests'
import { createSending, nobody, type Doubt } from '@/core/sending'
import { isLogin, personalStoredRef } from '@/core/session'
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
/** A point that hangs for longer goes out anew after twice that, dead spots aside. */
const longestAnswer = 10_000
/** So long the back end may fail at a point, before it is asked for another one. */
const longestFault = 60_000

/** What was driven and the back end doesn't have yet, the oldest first: neither the end of a trip nor the next one waits for it. */
const unsent = personalList<TripPoint>('unsent_trip_points')
export const countUnsent = () => unsent.items.length
leavesByItself(() => countUnsent() > 0 && '行驶轨迹')

/** The trip under way. */
export const trip = createWalk<Trip>('vehicle_trip', (point, { id }) => unsent.add({ ...point, vehicleTripLogId: id }))

/** Since when the back end itself is at a loss with the next point */
let failingSince: number | undefined

const savePoint = 'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet'
/** A point on its way. Were others sent meanwhile, it might arrive behind them, and make the way longer. */
const doubt = personalStoredRef<Doubt | undefined>('unsure_trip_point', undefined)

/** The back end tells of no single point, but any answer shows that the phone is through with a dead spot. */
async function listen() {
  const path = 'api/app/vehicle/vehicleTripLogApi/validityCheckLog'
  const reply = await myRequest('GET', path, {}, { repeated: true })
  return reply.error && reply.lost ? undefined : 'missing'
}

/** Answers whether the back end takes it, or nothing where there is no getting through. */
async function offer(point: TripPoint) {
  let isTaken: boolean | undefined
  async function post(options: RequestOptions) {
    const reply = await exchange('POST', savePoint, point, { ...options, timeout: longestHold })
    if (!reply.error) isTaken = true
    else if (reply.detail || !(reply.lost || reply.reported)) isTaken = false
    return reply
  }
  const { recall, send } = createSending<typeof savePoint, Doubt>(doubt, listen, { ...nobody, patience: longestAnswer })
  if (await recall()) await send({ id: crypto.randomUUID() }, post)
  return isTaken
}

function settle(count: number) {
  failingSince = undefined
  unsent.dropFirst(count)
  return true
}

/**
 * Answers whether it is worth going on. What the back end doesn't take is given up once it takes what comes later: the
 * following point, or the next trip, as one that is over may take nothing more.
 */
async function sendNext(points: readonly TripPoint[]) {
  const [next] = points
  if (!next) return false
  const isTaken = await offer(next)
  if (isTaken) return settle(1)
  if (isTaken === undefined) return false
  failingSince ??= performance.now()
  if (performance.now() - failingSince < longestFault) return false
  const nextTrip = points.findIndex(({ vehicleTripLogId }) => vehicleTripLogId !== next.vehicleTripLogId)
  for (const place of [1, nextTrip]) {
    const later = points[place]
    if (!later || !(await offer(later))) continue
    // The back end may have been busy until now.
    const isTakenNow = await offer(next)
    return isTakenNow !== undefined && settle(isTakenNow ? 1 : place + 1)
  }
  return false
}

/** Sends what has been driven, in its order. */
const { run: sendTrack } = useSingleRun(async () => {
  while (isLogin() && (await inOneWindow('trip', () => sendNext(unsent.items))));
})
sendWhile(() => countUnsent() > 0, sendTrack)
watch(() => trip.track.length, sendTrack)

/** Waits a little for the track as it is now, so that the back end knows how far the vehicle has come. */
export async function settleTrack() {
  const last = unsent.items.at(-1)
  const isWaiting = () => last !== undefined && unsent.items.includes(last)
  await Promise.race([sendTrack(), until(isWaiting).toBe(false, { timeout: patience })])
}
