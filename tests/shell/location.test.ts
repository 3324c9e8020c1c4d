/*
 * Checks how the app gets the user's position from the phone, what it tells the user when it
 * can't, and how pages follow the position. The geolocation plugin is replaced by the phone
 * object: tests queue its answers, change its permissions and call the watches it has collected.
 * The location module keeps its state from test to test, so beforeEach starts each one with a
 * fresh exact reading, and time moves only when the fake clock is advanced.
 */
import { computed, effectScope, ref } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { wgs84togcj02 } from '@/core/coordinates'
import { currentLocation } from '@/core/currentLocation'
import { confirm, toast } from '@/core/feedback'
import { getLocation, getRoughLocation, locate, positionNote, recentLocation, usePosition } from '@/core/location'
import * as device from '@/platform/device'
import * as pages from '@/platform/pages'
import { readingAt } from '../place.ts'

const here = { latitude: 30.148, longitude: 118.17 }
const reading = { coords: readingAt(30.148, 118.17) }
const denied = { code: 1 }
const noSignal = { code: 2 }
/**
 * 200 seconds in milliseconds, enough for the reading from beforeEach to be too old for a record.
 */
const longAgo = 200_000

type OnReading = (position: typeof reading | null) => void

/**
 * Vitest moves vi.mock above the imports, so what its factories use has to be hoisted along with
 * them.
 */
const phone = vi.hoisted(() => ({
  getCurrentPosition: vi.fn<() => Promise<unknown>>(),
  checkPermissions: vi.fn<() => Promise<object>>(),
  watches: new Map<string, OnReading>(),
  started: 0
}))

vi.mock('@capacitor/geolocation', () => ({
  Geolocation: {
    getCurrentPosition: phone.getCurrentPosition,
    checkPermissions: phone.checkPermissions,
    // The map holds just the watches that are running: its size tells how many there are, and a
    // test plays the phone by calling what is stored in it.
    watchPosition(_options: object, onReading: OnReading) {
      const id = String((phone.started += 1))
      phone.watches.set(id, onReading)
      return Promise.resolve(id)
    },
    clearWatch: ({ id }: { id: string }) => Promise.resolve(phone.watches.delete(id))
  }
}))

vi.mock('@/core/feedback', () => ({ confirm: vi.fn(), toast: vi.fn() }))
vi.mock('@/platform/native', () => ({ openSettings: vi.fn() }))

const dialogs = vi.mocked(confirm)

/** Whether the page that asks is in sight. */
const shown = ref(true)
vi.spyOn(pages, 'usePageShown').mockReturnValue(computed(() => shown.value))

/**
 * Queues one answer for each request, in order, and drops what an earlier test has left over.
 * Success is told by identity: only the very object reading resolves, anything else is a
 * rejection.
 */
function answer(...outcomes: object[]) {
  phone.getCurrentPosition.mockReset()
  for (const outcome of outcomes) {
    if (outcome === reading) phone.getCurrentPosition.mockResolvedValueOnce(outcome)
    else phone.getCurrentPosition.mockRejectedValueOnce(outcome)
  }
}

beforeEach(async () => {
  vi.useFakeTimers()
  phone.checkPermissions.mockResolvedValue({ location: 'granted', coarseLocation: 'granted' })
  // A reading ends the failures counted so far.
  answer(reading)
  await getLocation()
  dialogs.mockReset().mockResolvedValue(false)
  vi.mocked(toast).mockReset()
})

test('tries three times before it gives up, and then reacts at once until a reading succeeds', async () => {
  answer(noSignal, noSignal, reading)
  expect(await getLocation()).toEqual(here)
  expect(currentLocation.value).toEqual(here)

  // The first call uses up three failures, the second gives up after a single one, and the third
  // gets the reading. Had the second tried three times as well, it would have found the reading.
  answer(noSignal, noSignal, noSignal, noSignal, reading)
  expect(await getLocation()).toBeUndefined()
  expect(await getLocation()).toBeUndefined()
  expect(await getLocation()).toEqual(here)
  expect(dialogs).not.toHaveBeenCalled()
})

test('one dialog leads to the settings, however many requests are refused', async () => {
  let close: (agreed: boolean) => void
  dialogs.mockReturnValue(new Promise((resolve) => (close = resolve)))
  answer(denied, denied, denied, denied, denied)
  expect(await getLocation()).toBeUndefined()
  expect(await getLocation()).toBeUndefined()
  expect(dialogs).toHaveBeenCalledTimes(1)
  close!(false)
  // Lets the code that waits for the dialog run on, so that the next refusal finds it closed and
  // may open another.
  await vi.advanceTimersByTimeAsync(0)
  await getLocation()
  expect(dialogs).toHaveBeenCalledTimes(2)
})

test('a record takes a reading of the last minutes where there is no signal, and none that is older', async () => {
  // Three failures belong to the first call, which falls back on the reading from beforeEach. The
  // fourth is enough for the second, whose fallback is too old by then.
  answer(noSignal, noSignal, noSignal, noSignal)
  expect(await locate()).toEqual(here)
  vi.advanceTimersByTime(longAgo)
  expect(await locate()).toBeUndefined()
  expect(currentLocation.value).toEqual(here)
})

test('a record waits for a position that takes its time, unless it has one of the last minutes', async () => {
  const slowly = () => new Promise((resolve) => setTimeout(resolve, 10_000, { coords: readingAt(30.149, 118.171) }))
  phone.getCurrentPosition.mockReset().mockImplementation(slowly)
  const known = locate()
  // The phone needs ten seconds, but with a recent reading at hand the record must have its
  // position after eight at the latest.
  await vi.advanceTimersByTimeAsync(8000)
  expect(await known).toEqual(here)
  vi.advanceTimersByTime(longAgo)
  const awaited = locate()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await awaited).toEqual({ latitude: 30.149, longitude: 118.171 })
})

test('whatever the phone leaves unanswered, the user waits no longer than fifteen seconds', async () => {
  phone.getCurrentPosition.mockReset().mockReturnValue(new Promise(() => {}))
  const told = vi.fn()
  void getLocation().then(told)
  await vi.advanceTimersByTimeAsync(15_000)
  expect(told).toHaveBeenCalledWith(undefined)
})

test('where an iPhone was when it last looked isn’t where the user is', async () => {
  const isIphone = vi.spyOn(device, 'isIphoneApp').mockReturnValue(true)
  // For three seconds the phone repeats a place with a timestamp 57 seconds older than the
  // request. Taking it would give 30.3 and 118.3, so it must be passed over and the phone asked
  // again.
  const found = Date.now() + 3000
  const read = () =>
    Date.now() < found
      ? { timestamp: found - 60_000, coords: readingAt(30.3, 118.3) }
      : { timestamp: Date.now(), coords: reading.coords }
  phone.getCurrentPosition.mockReset().mockImplementation(() => Promise.resolve(read()))
  const location = getLocation()
  await vi.advanceTimersByTimeAsync(3000)
  expect(await location).toEqual(here)
  isIphone.mockRestore()
})

test.each([
  ['an Android phone tells anew', false, 0, '请打开“精确位置”'],
  ['an iPhone has told ten minutes ago', true, 600_000, '请到开阔处再试']
])('a rough place, which %s, is enough to call for help and for nothing else', async (_, isIphone, age, advice) => {
  // Puts the exact reading from beforeEach out of reach; otherwise it could answer in place of the
  // rough one.
  vi.advanceTimersByTime(longAgo)
  const phoneKind = vi.spyOn(device, 'isIphoneApp').mockReturnValue(isIphone)
  if (!isIphone) phone.checkPermissions.mockResolvedValue({ location: 'prompt', coarseLocation: 'granted' })
  const coords = { ...readingAt(30.148, 118.17), accuracy: 2000 }
  phone.getCurrentPosition.mockReset().mockResolvedValue({ timestamp: Date.now() - age, coords })
  const called = getRoughLocation(3000)
  await vi.advanceTimersByTimeAsync(3000)
  expect(await called).toEqual(here)
  // The rough place was handed out for the call but must not be remembered, or the next record
  // would take it.
  expect(recentLocation()).toBeUndefined()
  const located = locate()
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await located).toBeUndefined()
  expect(toast).toHaveBeenLastCalledWith(`没有定位到您，${advice}`)
  // Only Android says what is to be set.
  expect(dialogs).toHaveBeenCalledTimes(isIphone ? 0 : 1)
  phoneKind.mockRestore()
})

test('what begins roughly is waited for until it is exact', async () => {
  vi.advanceTimersByTime(longAgo)
  // Lies elsewhere than the exact reading, so the result shows which of the two was taken. The
  // accuracy is in metres.
  const rough = { coords: { ...readingAt(30.16, 118.18), accuracy: 1500 } }
  phone.getCurrentPosition.mockReset().mockResolvedValueOnce(rough).mockResolvedValueOnce(reading)
  const found = locate()
  await vi.advanceTimersByTimeAsync(1000)
  expect(await found).toEqual(here)
})

test('where a phone has told no exact place yet, and doesn’t say whether it may, its user reads both', async () => {
  // A fresh copy of the module knows of no exact reading, unlike the one imported above, which
  // beforeEach has given one. That is why the advice names both causes.
  vi.resetModules()
  const opened = await import('@/core/location')
  phone.getCurrentPosition.mockReset().mockResolvedValue({ coords: { ...readingAt(30.16, 118.18), accuracy: 1500 } })
  const missed = opened.locate()
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await missed).toBeUndefined()
  expect(toast).toHaveBeenLastCalledWith('没有定位到您，请到开阔处再试，或打开“精确位置”')
  expect(dialogs).not.toHaveBeenCalled()
})

test('nobody is sent to the settings while an Android phone asks them, which refuses another question meanwhile', async () => {
  const phoneKind = vi.spyOn(device, 'isAndroidApp').mockReturnValue(true)
  // The phone refuses while its own question is still open. The state "prompt" tells this from a
  // real denial, which would bring up the dialog.
  phone.checkPermissions.mockResolvedValue({ location: 'prompt', coarseLocation: 'prompt' })
  answer(denied)
  expect(await getLocation()).toBeUndefined()
  await vi.advanceTimersByTimeAsync(0)
  expect(dialogs).not.toHaveBeenCalled()
  phoneKind.mockRestore()
})

test('pages say what keeps the position back, and nothing of the kind while it is on its way', async () => {
  answer(denied)
  await getLocation()
  expect(positionNote.value).toBe('没有定位到您，请允许使用定位')
  vi.advanceTimersByTime(longAgo)
  phone.getCurrentPosition.mockReturnValue(new Promise(() => {}))
  // Stands for a page: usePosition runs inside the scope, and stopping it is the page being
  // closed.
  const page = effectScope()
  page.run(usePosition)
  expect(positionNote.value).toBe('正在定位')
  await vi.advanceTimersByTimeAsync(15_000)
  expect(positionNote.value).toBe('没有定位到您，请到开阔处再试')
  page.stop()
})

test('pages follow the user with one watch, which goes on after a failure and ends with the last of them', async () => {
  answer(noSignal, noSignal, noSignal)
  vi.advanceTimersByTime(longAgo)
  const [page, other] = [effectScope(), effectScope()]
  const position = page.run(usePosition)!
  other.run(usePosition)
  await vi.advanceTimersByTimeAsync(0)
  expect(position.value).toBeUndefined()
  const [first] = phone.watches.values()
  first!(reading)
  expect(position.value).toEqual(here)

  // A null is the failure of a watch. One look at the permissions then finds them denied, so no
  // watch runs after five seconds; the next look gets the usual "granted" and starts one again.
  first!(null)
  phone.checkPermissions.mockResolvedValueOnce({ location: 'denied', coarseLocation: 'denied' })
  await vi.advanceTimersByTimeAsync(5000)
  expect(phone.watches.size).toBe(0)
  await vi.advanceTimersByTimeAsync(5000)
  expect(phone.watches.size).toBe(1)

  page.stop()
  // A whole minute, so that a watch stopped too early, or one started again after the last page
  // has gone, would show.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(phone.watches.size).toBe(1)
  other.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(phone.watches.size).toBe(0)
})

test('where the user is now is read anew, however lately a page has been told, and told to the page, too', async () => {
  answer(reading)
  const page = effectScope()
  const position = page.run(usePosition)!
  await vi.advanceTimersByTimeAsync(0)
  for (const tell of phone.watches.values()) tell(reading)

  // Chromium keeps anybody waiting while it is watched.
  const further = { latitude: 30.149, longitude: 118.171 }
  // Answers only while no watch is running. The request has to end the watch first and start it
  // again afterwards, which the size of 1 below confirms.
  phone.getCurrentPosition
    .mockReset()
    .mockImplementation(() =>
      phone.watches.size ? new Promise(() => {}) : Promise.resolve({ coords: readingAt(30.149, 118.171) })
    )
  expect(await getLocation()).toEqual(further)
  expect(position.value).toEqual(further)
  await vi.advanceTimersByTimeAsync(0)
  expect(phone.watches.size).toBe(1)

  shown.value = false
  await vi.advanceTimersByTimeAsync(0)
  expect(phone.watches.size).toBe(0)
  // All tests share this ref, so it has to be true again for those that follow.
  shown.value = true
  page.stop()
})

test('shifts positions onto the datum of Chinese maps, in China only', () => {
  // The shift is about 0.0014 degrees north and 0.0062 east. The comparison is exact, so the
  // result has to be rounded to these seven decimals.
  const shifted = { latitude: 39.9164043, longitude: 116.4102445 }
  expect(wgs84togcj02({ latitude: 39.915, longitude: 116.404 })).toEqual(shifted)
  const paris = { latitude: 48.86, longitude: 2.35 }
  expect(wgs84togcj02(paris)).toEqual(paris)
})
