/*
 * Runs the polling for alerts on fake timers with a faked HTTP layer. `answer` sets what every
 * later question is told, and time is then advanced until the next one has been asked. Both tests
 * share the module's state: polling begins in the first and goes on in the second.
 */
import { nextTick } from 'vue'
import { beforeAll, expect, test, vi } from 'vitest'
import { token } from '@/core/session'
import { inForeground } from '@/platform/pages'
import { alertsBehind, closeAlert, followAlerts, shownAlert } from '@/shared/emergencies/securityAlerts'

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory needs this object.
 */
const phone = vi.hoisted(() => ({ ask: vi.fn<(request: { timeout: number }) => Promise<unknown>>() }))
vi.mock('@/platform/http', () => ({ sendRequest: phone.ask }))

const alertOf = (id: string) => ({ id, event: { id, title: '', address: '', securityTypeComment: '' } })
const answer = (...ids: string[]) =>
  phone.ask.mockResolvedValue({ reply: { status: 200, headers: {}, body: { code: 0, data: ids.map(alertOf) } } })

/** Longer than between two questions */
const soon = 7000

beforeAll(() => {
  vi.useFakeTimers()
  token.value = 'session'
})

test('what comes last is shown first, and one that was closed comes back with the app, unless it was dealt with', async () => {
  answer('1')
  followAlerts()
  await vi.advanceTimersByTimeAsync(100)
  expect(shownAlert.value?.id).toBe('1')
  answer('1', '2')
  await vi.advanceTimersByTimeAsync(soon)
  expect(shownAlert.value?.id).toBe('2')
  expect(alertsBehind.value).toBe(1)
  closeAlert(shownAlert.value!)
  await vi.advanceTimersByTimeAsync(soon)
  expect(shownAlert.value?.id).toBe('1')

  // Each value needs its own tick, or watchers would see no change between them.
  for (const shown of [false, true]) {
    inForeground.value = shown
    await nextTick()
  }
  expect(shownAlert.value?.id).toBe('2')
  // The back end no longer lists '2', so it goes although nobody closed it again.
  answer('1')
  await vi.advanceTimersByTimeAsync(soon)
  expect(shownAlert.value?.id).toBe('1')
})

test('a question that hangs holds up the next alert for a few seconds only', async () => {
  answer('3')
  // One question hangs for as long as its own timeout allows. The one after it is answered with
  // '3', all within 21 s.
  phone.ask.mockImplementationOnce(
    ({ timeout }) => new Promise((resolve) => setTimeout(resolve, timeout, { failure: 'timeout' }))
  )
  await vi.advanceTimersByTimeAsync(3 * soon)
  expect(shownAlert.value?.id).toBe('3')
})
