import { useOnce } from '@/core/once'
import { myRequest } from '@/core/requests'
import { createWalk } from '@/shared/walks/walk'

interface Trip {
  /** Of its log on the back end */
  id: string
  /** How many points of the track that has */
  sent: number
  /** Where it is to end */
  siteId: string
}

/** The trip under way. */
export const trip = createWalk<Trip>('vehicle_trip')

export const beginTrip = (id: string) => trip.begin({ id, sent: 0, siteId: '' })

export const countUnsent = () => trip.track.length - (trip.about?.sent ?? 0)

async function sendNext() {
  const { id = '', sent = 0 } = trip.about ?? {}
  const reply = await myRequest('POST', 'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet', {
    ...trip.track[sent]!,
    vehicleTripLogId: id
  })
  // What the back end refuses it would refuse again. Whatever else fails is sent once the connection is back.
  if (reply.error && (reply.code === undefined || reply.reported)) return false
  if (trip.about?.id === id) trip.change({ sent: sent + 1 })
  return true
}

/** Sends what has been driven since the last time, in its order. */
export const { run: sendTrack } = useOnce(async () => {
  while (trip.about && countUnsent() > 0) if (!(await sendNext())) return
})
