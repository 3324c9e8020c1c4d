import { beforeEach, expect, test, vi } from 'vitest'
import { countUnsent, trip } from '@/areas/vehicles/trips/trip'
import { token } from '@/core/session'
import type { HttpOutcome } from '@/platform/http'
import { sleep } from '@/platform/sleep'

interface Point {
  vehicleTripLogId: string
  latitude: number
}

/** Why the back end doesn't take a point, if it doesn't */
let refusal: (point: Point) => string | undefined
let arrived: string[] = []
const nameOf = ({ vehicleTripLogId, latitude }: Point) => `${vehicleTripLogId}${latitude}`

/**
 * Vitest lifts vi.mock above the imports, so its factory can only use what is hoisted as well.
 */
const post = vi.hoisted(() => vi.fn<(body?: string) => HttpOutcome | Promise<HttpOutcome>>())
vi.mock('@/platform/http', async (load) => ({
  ...(await load<object>()),
  // A timeout ends the wait, not the request: post goes on and may still add its point to arrived
  // later. That is how a late point could arrive twice.
  sendRequest: ({ body, timeout }: { body?: string; timeout: number }) =>
    Promise.race([post(body), sleep(timeout).then(() => ({ failure: 'timeout' }))])
}))

beforeEach(() => {
  vi.useFakeTimers()
  token.value = 'session'
  arrived = []
  // A refused point isn't noted, and the refusal comes as a reply with status 200 and an error
  // inside, not as a failed request.
  post.mockImplementation((body) => {
    const point = body && (JSON.parse(body) as Point)
    const msg = point && refusal(point)
    if (point && !msg) arrived.push(nameOf(point))
    return { reply: { status: 200, headers: {}, body: msg ? { error: true, code: 1, msg } : { code: 0, data: null } } }
  })
})

/** Drives from one place to the other, with a reading every 3 s. */
async function drive(id: string, from: number, to: number) {
  // Begins a trip only when the id changes, so a second call with the same id continues the trip.
  if (trip.about?.id !== id) trip.begin({ id })
  for (let latitude = from; latitude <= to; latitude++) {
    trip.take({ position: { latitude, longitude: 118 }, todaySteps: 0 })
    await vi.advanceTimersByTimeAsync(3000)
  }
}
const names = (id: string, from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => `${id}${from + i}`)

test('a back end that is busy for minutes gets the whole way afterwards', async () => {
  refusal = () => '系统繁忙'
  await drive('a', 1, 60)
  refusal = () => undefined
  // Sixty readings take 180 s, all of them refused. The 25 s after that must be enough for the
  // whole queue, in order.
  await vi.advanceTimersByTimeAsync(25_000)
  expect(arrived).toEqual(names('a', 1, 60))
})

test('a point that is never taken holds up the others for a minute, and a trip that is over none of the next', async () => {
  refusal = (point) => (nameOf(point) === 'b2' ? '位置无效' : undefined)
  await drive('b', 1, 40)
  await vi.advanceTimersByTimeAsync(20_000)
  // Order doesn't count here, since points may overtake the one that is held up. Of the 40 only b2
  // is missing.
  expect(new Set(arrived)).toEqual(new Set(names('b', 1, 40).filter((name) => name !== 'b2')))

  refusal = ({ vehicleTripLogId }) => (vehicleTripLogId === 'b' ? '行程已结束' : undefined)
  await drive('b', 41, 80)
  // Readings 41 to 80 are all refused, which makes 40 unsent points.
  expect(countUnsent()).toBe(40)
  await drive('c', 1, 10)
  await vi.advanceTimersByTimeAsync(20_000)
  // The first 39 arrivals are those of trip b without b2. After them only points of c may follow,
  // and the 40 refused ones must no longer be counted as unsent.
  expect(new Set(arrived.slice(39))).toEqual(new Set(names('c', 1, 10)))
  expect(countUnsent()).toBe(0)
})

test.each([
  ['held through a dead spot', 20_000, 38_000],
  ['lost', 0, 300_000]
])('a point that is %s arrives once, and before the next one', async (id, deadSpot, arrival) => {
  refusal = () => undefined
  const answer = post.getMockImplementation()!
  const end = Date.now() + deadSpot
  post.mockImplementation((body) => sleep(end - Date.now()).then(() => answer(body)))
  // Holds for the first request only, while the others wait for the end of the dead spot. In the
  // first case it arrives after 38 s, during the 60 s drive. In the second it would need 300 s, so
  // point 1 can only arrive through another try.
  post.mockImplementationOnce((body) => sleep(arrival).then(() => answer(body)))
  await drive(id, 1, 20)
  expect(arrived).toEqual(names(id, 1, 20))
})
