import { expect, test, vi } from 'vitest'
import { token } from '@/core/session'
import type { HttpOutcome } from '@/platform/http'
import { useOutbox } from '@/shared/chat/outbox'

interface Stored {
  id: string
  isMine: true
  content: string
}

/** In a dead spot nothing is answered. What was written there the phone still sends later, or never. */
const sendRequest = vi.hoisted(() => vi.fn<(request: { method: string; body: string; timeout: number }) => unknown>())
vi.mock('@/platform/http', async (load) => ({ ...(await load<object>()), sendRequest }))

test.each([
  { what: 'hangs once on a good net', back: 0, longest: 25 },
  { what: 'the phone still sends after a dead spot of 20 s', back: 20, arrival: 38, longest: 45 },
  { what: 'the phone still sends after one of 45 s', back: 45, arrival: 76, longest: 90 }
])('a message that $what gets there once, before the next one', async ({ back, arrival, longest }) => {
  vi.useFakeTimers()
  const start = Date.now()
  const now = () => (Date.now() - start) / 1000
  const stored: Stored[] = []
  const store = (body: string) =>
    stored.push({ id: `${stored.length + 1}`, isMine: true, ...(JSON.parse(body) as { content: string }) })
  let posts = 0
  sendRequest.mockImplementation(({ method, body, timeout }) => {
    const isHeld = method === 'POST' && posts++ === 0
    if (isHeld && arrival) setTimeout(store, arrival * 1000, body)
    if (isHeld || now() < back) return new Promise((end) => setTimeout(end, timeout, { failure: 'timeout' }))
    if (method === 'POST') store(body)
    const data = method === 'POST' ? stored.at(-1) : { content: [...stored] }
    return Promise.resolve<HttpOutcome>({ reply: { status: 200, headers: {}, body: { code: 0, data } } })
  })
  token.value = 'session'
  const { messages, sendText } = useOutbox({ groupId: `${back}` }, { newest: () => '', show: () => {} })
  sendText('北门有人摔倒')
  sendText('快来')
  await vi.advanceTimersByTimeAsync(longest * 1000)
  expect(messages.value).toEqual([])
  expect(stored.map(({ content }) => content)).toEqual(['北门有人摔倒', '快来'])
})
