/*
 * Checks the trail that is reported while somebody is on duty: every minute a position with the
 * day's steps. Position, network and step counter are mocked, and the reports land in a shared
 * list. The follower is started once for the whole file and reacts to the session's token and
 * clock-in flag, so each test begins by signing out and in again.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { getWhereabouts, type Whereabouts } from '@/core/location'
import { isClockIn, token } from '@/core/session'
import { followDuty, type TrailPoint } from '@/shared/punches/trail'

const here = { latitude: 30.148, longitude: 118.17 }
const minute = 60_000

/**
 * Mock factories are lifted above the rest of the file, so what they use has to be lifted with
 * them.
 */
const phone = vi.hoisted((): { online: boolean; steps: Record<string, number> } => ({ online: true, steps: {} }))
const sent: TrailPoint[] = []

vi.mock('@/core/location', () => ({ getWhereabouts: vi.fn() }))
vi.mock('@/core/requests', () => ({
  myRequest: (_method: string, _path: string, point: TrailPoint) => Promise.resolve(sent.push(point))
}))
vi.mock('@/platform/network', () => ({ isOnline: () => Promise.resolve(phone.online) }))
vi.mock('@/platform/native', () => ({
  countSteps: (day: string) => Promise.resolve(phone.steps[day]),
  wakeLock: () => Promise.resolve(true),
  releaseWakeLock: () => Promise.resolve(true)
}))

const pass = (time: number) => vi.advanceTimersByTimeAsync(time)

beforeAll(followDuty)

beforeEach(async () => {
  // Ninety seconds before midnight: the first report falls at 23:59:30, the second at 00:00:30 on
  // the next day.
  vi.useFakeTimers({ now: new Date(2026, 2, 1, 23, 58, 30) })
  vi.mocked(getWhereabouts).mockResolvedValue({ position: here, accuracy: 10 })
  phone.online = true
  phone.steps = { '2026-03-01': 9000, '2026-03-02': 12 }
  // Signing out ends what the test before has started. Only then is the list emptied, so that no
  // late report slips into this test.
  token.value = undefined
  await pass(0)
  sent.length = 0
  token.value = 'session'
  isClockIn.value = true
  await pass(0)
})

test('reports every minute, once, with the steps of the day it is', async () => {
  await pass(minute - 1)
  expect(sent).toEqual([])
  // Setting the flag again in the last millisecond must neither restart the minute nor begin a
  // second round.
  isClockIn.value = true
  await pass(1)
  expect(sent).toEqual([{ ...here, workSteps: 9000 }])
  await pass(minute)
  expect(sent[1]).toEqual({ ...here, workSteps: 12 })
  expect(sent).toHaveLength(2)
})

test('reports the way of a phone that counts no steps, too', async () => {
  phone.steps = {}
  vi.setSystemTime(new Date(2026, 2, 3))
  await pass(minute)
  // A day without a count is reported as 0 steps; the position goes out all the same.
  expect(sent).toEqual([{ ...here, workSteps: 0 }])
})

test('nobody is followed after clocking out, not even by a reading under way', async () => {
  let arrive: (here: Whereabouts) => void
  // The reading stays open until arrive is called, which happens only after the clock-out.
  vi.mocked(getWhereabouts).mockReturnValue(new Promise((resolve) => (arrive = resolve)))
  await pass(minute)
  isClockIn.value = false
  arrive!({ position: here, accuracy: 10 })
  await pass(5 * minute)
  expect(sent).toEqual([])
})

test('sends nothing while offline, and steps alone where there is no position', async () => {
  phone.online = false
  await pass(minute)
  expect(sent).toEqual([])
  phone.online = true
  vi.mocked(getWhereabouts).mockResolvedValue(undefined)
  await pass(minute)
  // The offline minute is not made up for later. The report comes after midnight, hence the 12
  // steps.
  expect(sent).toEqual([{ workSteps: 12 }])
})
