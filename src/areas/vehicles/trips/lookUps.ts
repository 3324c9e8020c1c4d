import { getDate } from '@/core/dates'
import { timeouts } from '@/core/environment'
import { getResult } from '@/core/requests'
import { trip } from './trip'

async function tripsOn(day: string) {
  const options = { quiet: true, timeout: timeouts.whileStanding }
  const reply = await getResult('api/app/vehicle/vehicleTripLogApi/vehicleTripLogRecord', { day }, options)
  return reply?.data?.list ?? []
}

/** Whether the trip began although no good answer came: it is the newest, and none that the phone knows. */
export async function findDeparture(leaveSiteName: string | undefined, peopleNum: string) {
  const [newest] = (await tripsOn(getDate())).toSorted((one, other) => (other.leaveTime ?? '').localeCompare(one.leaveTime ?? ''))
  if (!newest || newest.arriveTime || newest.id === trip.about?.id) return undefined
  const isIt = newest.leaveSiteName === leaveSiteName && newest.peopleNum === Number(peopleNum)
  return isIt ? { data: { id: newest.id } } : undefined
}

/** Whether the trip has ended although no good answer came. */
export async function findArrival(id: string, startTime = getDate()) {
  const ended = (await tripsOn(startTime.slice(0, 10))).find((each) => each.id === id && each.arriveTime)
  if (!ended) return undefined
  const { userTime, mileage } = ended
  const averageSpeed = userTime && mileage !== undefined ? Math.round((mileage / userTime) * 600) / 10 : undefined
  return { data: { userTime, mileage, averageSpeed } }
}
