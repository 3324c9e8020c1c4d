import { effectScope } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { askWhile } from '@/core/polling'
import { myRequest } from '@/core/requests'

const net = vi.hoisted(() => ({ takes: 0, timeouts: [] as number[] }))
vi.mock('@/platform/http', () => ({
  sendRequest: ({ timeout }: { timeout: number }) => {
    net.timeouts.push(timeout)
    const isTooSlow = net.takes > timeout
    const outcome = isTooSlow ? { failure: 'timeout' } : { reply: { status: 200, headers: {}, body: { code: 0, data: {} } } }
    return new Promise((resolve) => setTimeout(resolve, Math.min(net.takes, timeout), outcome))
  }
}))

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] })
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

test('on a slow net questions get the time they need, and one odd answer is not the last', async () => {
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
  net.takes = 11_000
  await vi.advanceTimersByTimeAsync(60_000)
  expect(answers).toBeGreaterThan(2)

  // Where the net is quick again, what hangs isn't waited for so long.
  net.takes = 100
  await vi.advanceTimersByTimeAsync(30_000)
  expect(net.timeouts.at(-1)).toBeLessThanOrEqual(5000)
  scope.stop()
})
