/*
 * Checks what the app believes when answers come late, in the wrong order or not at all. The
 * mocked network keeps each request open and puts its answer function into a shared list, in the
 * order of asking; a test calls these functions in the order it wants. Time is faked, so waits and
 * the turn of the day pass at once. In the answers, clockInType names the punch that is due next:
 * OUT means on duty, IN means off duty.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { messageBadge, setNewMsg } from '@/core/badges'
import { readDate } from '@/core/dates'
import { shownToast } from '@/core/feedback'
import { findClockInState, findDuty, recallPunch, savePunch } from '@/shared/punches/punch'
import { isClockIn, token } from '@/core/session'
import { shownMask } from '@/core/waiting'
import type { HttpOutcome } from '@/platform/http'

/** Ways to answer the requests under way, oldest first. */
const waiting: ((data: unknown) => Promise<unknown>)[] = []

vi.mock('@/platform/http', () => ({
  sendRequest: () =>
    new Promise<HttpOutcome>((resolve) =>
      waiting.push((data) => {
        resolve({ reply: { status: 200, headers: {}, body: { code: 0, data } } })
        // Time moves on a little after the answer, so that what follows from it has run before the
        // test goes on.
        return vi.advanceTimersByTimeAsync(100)
      })
    )
}))

vi.mock('@/platform/position', () => ({
  readPosition: () => Promise.resolve({ latitude: 30.148, longitude: 118.17 }),
  isRough: () => false
}))

beforeEach(() => {
  vi.useFakeTimers()
  // The list is emptied in place, since the mock keeps pushing into this same array.
  waiting.length = 0
  token.value = 'session'
})

test('older counters never replace newer ones', async () => {
  for (let asked = 1; asked <= 2; asked += 1) {
    void setNewMsg()
    // Lets the request go out before the next one, so that index 0 is surely the older.
    await vi.advanceTimersByTimeAsync(0)
  }
  await waiting[1]!({ userTotalNum: 2 })
  // The older answer comes last with 5 and must not replace the newer 2.
  await waiting[0]!({ userTotalNum: 5 })
  expect(messageBadge.value).toBe(2)
})

test('nobody who has clocked out is followed again because of the answer to their sign-in', async () => {
  void findClockInState()
  void savePunch({ clockInType: 'OUT', schedulingId: '' }, new Date())
  await vi.advanceTimersByTimeAsync(0)
  const [answerState, answerPunch] = waiting
  await answerPunch!(null)
  // This was asked before the clock-out and still says that one is due. Believing it would start
  // the following again.
  await answerState!({ clockInType: 'OUT' })
  expect(isClockIn.value).toBe(false)
})

test('what was asked before a clock-in does not end the report that it began, what is asked later does', async () => {
  // Two punches lie 15 seconds apart.
  vi.advanceTimersByTime(15_000)
  void findDuty()
  void savePunch({ clockInType: 'IN', schedulingId: '' }, new Date())
  await vi.advanceTimersByTimeAsync(0)
  await waiting[1]!(null)
  // The same answer appears twice in this test. Here it was asked for before the clock-in was
  // saved, so it is out of date; below it was asked for afterwards and counts.
  await waiting[0]!({ clockInType: 'IN' })
  expect(isClockIn.value).toBe(true)

  void findDuty()
  await waiting.at(-1)!({ clockInType: 'IN' })
  expect(isClockIn.value).toBe(false)
})

test('whoever has gone on and presses again hears that they have clocked in, and does so once', async () => {
  vi.advanceTimersByTime(15_000)
  const punch = { clockInType: 'IN', schedulingId: '' } as const
  const saved = savePunch(punch, new Date())
  await vi.advanceTimersByTimeAsync(11_000)
  shownMask.value!.leave()
  await vi.advanceTimersByTimeAsync(0)
  dispatchEvent(new Event('pointerup'))
  // False only means that the user did not wait for the end. The request itself is still open.
  expect(await saved).toBe(false)
  const recalled = recallPunch()
  await vi.advanceTimersByTimeAsync(0)
  await waiting[0]!(null)
  expect(await recalled).toMatchObject(punch)
  expect(shownToast.value?.text).toContain('上班打卡成功')
  expect(isClockIn.value).toBe(true)
  // The second press picked up the punch under way and sent no request of its own.
  expect(waiting).toHaveLength(1)
})

test.each([
  ['right before midnight shows on the next day', '23:59:50', '2027-03-02 00:00:30', true],
  ['in the afternoon doesn’t the next morning', '16:31:00', '2027-03-02 08:00:00', false]
])('a clock-out without an answer %s', async (_, time, found, isSaved) => {
  // In the first case the answer is found 40 seconds after the punch, just past midnight, and
  // proves it. In the second it is found the next morning, when a clock-in is due in any case, so
  // it proves nothing.
  vi.setSystemTime(readDate(`2027-03-01 ${time}`))
  const saved = savePunch({ clockInType: 'OUT', schedulingId: '' }, new Date())
  // By then the app looks for it.
  await vi.advanceTimersByTimeAsync(30_000)
  vi.setSystemTime(readDate(found))
  // The first request is the punch, left without an answer; the second is the app's own look at
  // the state.
  await waiting[1]!({ clockInType: 'IN' })
  expect(await saved).toBe(isSaved)
  void findClockInState()
  await waiting.at(-1)!({ clockInType: 'IN' })
  expect(shownToast.value?.text).not.toContain('下班打卡成功')
})
