import { expect, test, vi } from 'vitest'
import { token } from '@/core/session'
import type { HttpOutcome } from '@/platform/http'
import { useOutbox } from '@/shared/chat/outbox'

const chat = { groupId: '1' }
const stored: object[] = []
const post = vi.hoisted(() => vi.fn<(body: string) => Promise<HttpOutcome>>())

vi.mock('@/platform/http', async (load) => ({
  ...(await load<object>()),
  sendRequest: ({ method, body }: { method: string; body: string }) =>
    method === 'POST'
      ? post(body)
      : Promise.resolve({ reply: { status: 200, headers: {}, body: { code: 0, data: { content: stored } } } })
}))

test('a message that the phone still sends after a dead spot, when the app has given it up, gets there once', async () => {
  vi.useFakeTimers()
  post.mockImplementation((body) => {
    setTimeout(() => stored.push({ id: `${stored.length + 1}`, isMine: true, ...(JSON.parse(body) as object) }), 38_000)
    return new Promise((resolve) => setTimeout(resolve, 30_000, { failure: 'timeout' }))
  })
  token.value = 'session'
  const { messages, sendText } = useOutbox(chat, { newest: () => '', show: () => {} })
  sendText('北门有人摔倒')
  await vi.advanceTimersByTimeAsync(80_000)
  expect(messages.value).toEqual([])
  expect(stored).toHaveLength(1)
})
