/*
 * Checks how `followWay` reads the position at intervals, passes points on and keeps the phone
 * awake, and how `addSteps` sums a step counter. Location and native calls are mocked; `phone`
 * holds what the native side would know. The clock is faked, so each test sets its readings first
 * and then lets time `pass`.
 */
import { effectScope, ref } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { getWhereabouts, type Whereabouts } from '@/core/location'
import type { MapPoint } from '@/core/points'
import { addSteps, type WalkedSteps } from '@/core/steps'
import { followWay } from '@/core/way'
import * as native from '@/platform/native'

const at = (latitude: number): MapPoint => ({ latitude, longitude: 120 })
const readAt = (latitude: number, accuracy = 10): Whereabouts => ({ position: at(latitude), accuracy })

/**
 * Mock factories are moved above the rest of the module, so what they use has to be hoisted too.
 */
const phone = vi.hoisted(() => ({ steps: undefined as number | undefined, awake: new Set<string>() }))

vi.mock('@/core/location', () => ({ getWhereabouts: vi.fn() }))
vi.mock('@/platform/native', () => ({
  countSteps: () => Promise.resolve(phone.steps),
  wakeLock: (name: string) => Promise.resolve(phone.awake.add(name)),
  releaseWakeLock: (name: string) => Promise.resolve(phone.awake.delete(name))
}))

const pass = (time: number) => vi.advanceTimersByTimeAsync(time)

beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2026, 2, 1, 12) })
})

// 0.0001° of latitude is about 11 m. With a least distance of 10 m, 30.00005 is dropped as only
// 5.6 m away, and 30.0001 is taken. Without one, both count as standing still and repeat the last
// point, and only 30.0002, about 22 m off, moves it.
test.each([
  ['a line takes the points that lie apart, across a stretch without signal', 10, [at(30), at(30.0001), at(30.0002)]],
  ['a patrol or a vehicle that may stand still does, however its readings wander', undefined, [30, 30, 30, 30.0002].map(at)]
])('%s', async (_name, leastDistance, points) => {
  const track: MapPoint[] = []
  // Stands for the page that owns the way: stopping the scope has to end the readings.
  const page = effectScope()
  const way = { name: 'patrol', interval: 5000, leastDistance, lastPoint: () => track.at(-1) }
  page.run(() =>
    followWay(
      () => true,
      way,
      ({ position }) => position && track.push(position)
    )
  )
  for (const reading of [readAt(30), readAt(30.00005), undefined, readAt(30.0001), readAt(30.0002)]) {
    vi.mocked(getWhereabouts).mockResolvedValueOnce(reading)
    await pass(5000)
  }
  expect(track).toEqual(points)
  page.stop()
  await pass(5000)
  expect(track).toHaveLength(points.length)
})

test('a slow reading holds up the next, and says nothing after the end', async () => {
  let arrive: (reading: Whereabouts) => void
  vi.mocked(getWhereabouts)
    .mockReset()
    .mockReturnValue(new Promise((resolve) => (arrive = resolve)))
  const [underWay, take] = [ref(true), vi.fn()]
  followWay(() => underWay.value, { name: 'trip', interval: 3000 }, take)
  // Three intervals go by, yet no second reading starts while the first is pending.
  await pass(10_000)
  expect(getWhereabouts).toHaveBeenCalledTimes(1)
  underWay.value = false
  arrive!(readAt(30))
  await pass(10_000)
  expect(take).not.toHaveBeenCalled()
})

test('the phone stays awake until the last way has ended', async () => {
  const [onDuty, onPatrol] = [ref(true), ref(true)]
  followWay(
    () => onDuty.value,
    { name: 'duty', interval: 60_000 },
    () => {}
  )
  followWay(
    () => onPatrol.value,
    { name: 'patrol', interval: 5000 },
    () => {}
  )
  onPatrol.value = false
  // Lets the watchers and the promises of the wake lock finish.
  await pass(0)
  expect([...phone.awake]).toEqual(['duty'])
  onDuty.value = false
  await pass(0)
  expect(phone.awake.size).toBe(0)
})

test('while the phone asks its user, nothing else does; once they have allowed it, it stays awake', async () => {
  let answer: (allowed: boolean) => void
  const question = new Promise<boolean>((resolve) => (answer = resolve))
  // Only the first call gets the open question; later ones fall through to the mock above, which
  // grants the lock.
  const keepAwake = vi.spyOn(native, 'wakeLock').mockReturnValueOnce(question)
  const read = vi.mocked(getWhereabouts).mockReset().mockResolvedValue(undefined)
  const underWay = ref(true)
  followWay(
    () => underWay.value,
    { name: 'patrol', interval: 5000 },
    () => {}
  )
  await pass(5000)
  // The reading is told whether the question is still open: true until it is answered, false after
  // that.
  expect(read).toHaveBeenLastCalledWith(true)
  answer!(false)
  await pass(5000)
  expect(read).toHaveBeenLastCalledWith(false)
  expect(keepAwake).toHaveBeenCalledTimes(1)
  // A refusal isn't followed by another question until a position has been read. The lock is then
  // asked for once more, and having got it, the second reading in these 10 s doesn't ask again.
  read.mockResolvedValue(readAt(30))
  await pass(10_000)
  expect(keepAwake).toHaveBeenCalledTimes(2)
  underWay.value = false
})

test('steps add up only forward', () => {
  let walked: WalkedSteps = { steps: 0 }
  // 9000 is only a starting point and 9400 adds 400. A missing count changes nothing, 30 is lower
  // and becomes a new start, and 80 adds 50, which makes 450.
  const counts = [undefined, 9000, 9400, undefined, 30, 80]
  const steps = counts.map((count) => (walked = addSteps(walked, count)).steps)
  expect(steps).toEqual([0, 0, 400, 400, 400, 450])

  vi.setSystemTime(new Date(2026, 2, 2, 0, 1))
  // The first count of a new day is a new start as well: 200 adds nothing although it is above 80,
  // and 260 adds 60, which makes 510.
  walked = addSteps(walked, 200)
  expect(addSteps(walked, 260).steps).toBe(510)
})
