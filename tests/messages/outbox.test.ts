/*
 * Checks that messages sent over a bad net arrive exactly once and in order. A small back end
 * takes the place of sendRequest: it stores what is posted, answers questions from that store, and
 * lets requests run into their timeout in dead spots. The clock is fake, so waits of up to 90
 * seconds pass at once. Each case sends two messages, lets its time go by, and then compares the
 * store with what the outbox still holds.
 */
import { expect, test, vi } from 'vitest'
import type { HttpOutcome } from '@/platform/http'
import { sleep } from '@/platform/sleep'

interface Stored {
  id: string
  isMine: true
  content: string
}

/** All times are in seconds after it was written. */
interface Case {
  what: string
  isDead: (now: number) => boolean
  /** How long an answer takes */
  pace?: number
  /** When the phone gets through with what it holds */
  arrival?: number
  /**
   * When the app is closed and opened anew
   */
  restart?: number
  /**
   * By then both messages must have arrived and the outbox must be empty.
   */
  longest: number
}

/**
 * vi.mock is moved above the imports, so the function it uses has to be created just as early.
 */
const sendRequest = vi.hoisted(() => vi.fn<(request: { method: string; body: string; timeout: number }) => unknown>())
vi.mock('@/platform/http', async (load) => ({ ...(await load<object>()), sendRequest }))

async function openApp(groupId: string) {
  // Loading the modules anew drops what they held in memory, as a restart of the app does. The
  // imports have to come after it, and the token has to be set on the fresh copy before its outbox
  // is used.
  vi.resetModules()
  const [{ token }, { useOutbox }] = await Promise.all([import('@/core/session'), import('@/shared/chat/outbox')])
  token.value = 'session'
  return { ...useOutbox({ groupId }, { newest: () => '', show: () => {} }), close: () => (token.value = undefined) }
}

test.each<Case>([
  { what: 'hangs once on a good net', isDead: () => false, longest: 25 },
  { what: 'hangs once on a slow net', isDead: () => false, pace: 5, longest: 50 },
  { what: 'the phone still sends after 20 s', isDead: (now) => now < 20, arrival: 38, longest: 45 },
  { what: 'the phone still sends after 45 s', isDead: (now) => now < 45, arrival: 76, longest: 90 },
  { what: 'two dead spots hold up', isDead: (now) => now < 10 || (now >= 13 && now < 23), arrival: 38, longest: 45 },
  { what: 'outlives its app', isDead: (now) => now < 20, arrival: 38, restart: 22, longest: 45 }
])('a message that $what arrives once, before the next one', async ({ what, isDead, pace = 0, arrival, restart, longest }) => {
  vi.useFakeTimers()
  const start = Date.now()
  const now = () => (Date.now() - start) / 1000
  const stored: Stored[] = []
  const store = (body: string) =>
    stored.push({ id: `${stored.length + 1}`, isMine: true, ...(JSON.parse(body) as { content: string }) })
  let posts = 0
  sendRequest.mockImplementation(({ method, body, timeout }) => {
    // The count goes up for posts alone, so exactly the first post is held, whatever questions
    // come between.
    const isHeld = method === 'POST' && posts++ === 0
    // The app sees a timeout, yet the message still gets through later. Sending it again without
    // looking would store it twice.
    if (isHeld && arrival) setTimeout(store, arrival * 1000, body)
    if (isHeld || isDead(now())) return sleep(timeout).then((): HttpOutcome => ({ failure: 'timeout' }))
    if (method === 'POST') store(body)
    // The answer is put together now and not after the pause, so on a slow net it is already old
    // when it arrives.
    const data = method === 'POST' ? stored.at(-1) : { content: [...stored] }
    return sleep(pace * 1000).then((): HttpOutcome => ({ reply: { status: 200, headers: {}, body: { code: 0, data } } }))
  })
  // Each case has a group of its own, named after it.
  let app = await openApp(what)
  app.sendText('北门有人摔倒')
  app.sendText('快来')
  if (restart) {
    await vi.advanceTimersByTimeAsync(restart * 1000)
    app.close()
    app = await openApp(what)
  }
  // Only the rest is waited for: after a restart at 22 s, another 23 s make up the 45.
  await vi.advanceTimersByTimeAsync((longest - now()) * 1000)
  expect(app.messages.value).toEqual([])
  expect(stored.map(({ content }) => content)).toEqual(['北门有人摔倒', '快来'])
})
