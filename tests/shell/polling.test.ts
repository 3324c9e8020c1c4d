/*
 * Runs askWhile against a network whose answers take net.takes milliseconds, and counts the
 * questions sent and the good answers. The test moves a fake clock through slow answers, then none
 * at all, then quick ones. The scope is stopped at the end so that the polling ends with it.
 */
import { effectScope } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { askWhile } from '@/core/polling'
import { myRequest } from '@/core/requests'

const net = vi.hoisted(() => ({ takes: 0, asked: 0 }))
vi.mock('@/platform/http', () => ({
  sendRequest: ({ timeout }: { timeout: number }) => {
    net.asked += 1
    // Whatever takes longer than the request's own limit fails when that limit is reached. With
    // Infinity this holds for every question.
    const isTooSlow = net.takes > timeout
    const outcome = isTooSlow ? { failure: 'timeout' } : { reply: { status: 200, headers: {}, body: { code: 0, data: {} } } }
    return new Promise((resolve) => setTimeout(resolve, Math.min(net.takes, timeout), outcome))
  }
}))

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

test('slow answers are waited for, one odd answer is not the last, and what hangs is asked anew every 10 s', async () => {
  let answers = 0
  const scope = effectScope()
  scope.run(() =>
    askWhile(
      () => true,
      async (options) => {
        const reply = await myRequest('GET', 'api/app/functions/functionsApi/getWorkbenchMessageTotal', {}, options)
        if (!reply.error) answers += 1
        if (answers === 1) throw new TypeError('rows.some is not a function')
        return 1000
      }
    )
  )
  // More than two answers must arrive within 60 s although each takes 11, and although the
  // callback throws after the first one.
  net.takes = 11_000
  await vi.advanceTimersByTimeAsync(60_000)
  expect(answers).toBeGreaterThan(2)

  // What was asked in a dead spot of which the phone knows nothing never comes back.
  net.takes = Infinity
  // These 15 s let the answers still under way from before come in, so that they don't count as
  // new ones.
  await vi.advanceTimersByTimeAsync(15_000)
  const before = { answers, asked: net.asked }
  await vi.advanceTimersByTimeAsync(60_000)
  expect(answers).toBe(before.answers)
  // One question every 10 s makes about six in a minute; eight leaves some room.
  expect(net.asked - before.asked).toBeLessThanOrEqual(8)
  net.takes = 100
  await vi.advanceTimersByTimeAsync(10_500)
  expect(answers).toBeGreaterThan(before.answers)
  scope.stop()
})
