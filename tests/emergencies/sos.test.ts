import { nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { token, userId, userName } from '@/core/session'
import { callForHelp, lookAround, sosNews, sosState } from '@/shared/emergencies/sos'

interface Request {
  url: string
  method: string
  timeout: number
}

const phone = vi.hoisted(() => ({ send: vi.fn<(request: Request) => unknown>() }))
vi.mock('@/platform/http', () => ({ sendRequest: (request: Request) => Promise.resolve(phone.send(request)) }))
vi.mock('@/platform/position', () => ({ readPosition: () => Promise.resolve('denied'), watchPosition: vi.fn() }))
vi.mock('@/core/feedback', async (original) => ({ ...(await original<object>()), confirm: vi.fn() }))

const reply = (body: object) => ({ reply: { status: 200, headers: {}, body } })
const lost = { failure: 'offline' }
const calls = () => phone.send.mock.calls.filter(([{ method }]) => method === 'POST').length

const own = (id: string) => ({ id, eventType: 'SOS', userName: '王敏', createTime: '2020-01-01 08:00:00' })

/** What the back end holds, and what it answers to a call */
function answerWith(events: readonly object[], toCalls: () => unknown) {
  phone.send.mockImplementation(({ method }) => (method === 'POST' ? toCalls() : reply({ code: 0, data: { content: events } })))
}

beforeEach(() => {
  vi.useFakeTimers()
  phone.send.mockReset()
  token.value = 'session'
  userId.value = '8'
  userName.value = '王敏'
})

test('after a lost answer the call counts as out once the list holds what it did not before, whatever the clocks say', async () => {
  const events = [own('1'), { ...own('2'), userName: '李清' }]
  answerWith(events, () => lost)
  void lookAround()
  await vi.advanceTimersByTimeAsync(100)
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(1500)
  expect(calls()).toBe(2)
  events.unshift(own('3'), { ...own('4'), userName: '李清' })
  // To press again is the same call.
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(calls()).toBe(2)
  expect(sosState.value).toBe('ready')
})

test('nobody is told that a call is not out while it may be', async () => {
  phone.send.mockReturnValue(lost)
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(5100)
  expect(sosNews.value?.title).toBe('求救还未得到确认')
  expect(calls()).toBe(1)
  answerWith([], () => reply({ error: true, code: 1, msg: '应急事件类型不存在' }))
  await vi.advanceTimersByTimeAsync(1100)
  expect(sosNews.value).toEqual({ title: '求救还没有发出', text: '应急事件类型不存在' })
})

test('one request that hangs, be it the call or the look whether that has arrived, holds up help for less than 10 s', async () => {
  for (const hanging of ['POST', 'GET']) {
    let hangs = true
    phone.send.mockReset().mockImplementation(({ method, timeout }) => {
      if (method !== hanging || !hangs) return hangs ? lost : reply({ code: 0, data: { content: [] } })
      hangs = false
      return new Promise((resolve) => setTimeout(resolve, timeout, { failure: 'timeout' }))
    })
    callForHelp({ id: '1' })
    await vi.advanceTimersByTimeAsync(9500)
    expect(sosState.value).toBe('ready')
    expect(calls()).toBe(2)
  }
})

test('a call that the end of the session has stopped goes out once its user, and nobody else, is signed in again', async () => {
  phone.send.mockReturnValue(reply({ error: true, code: 401, msg: '登录过期，请重新登录' }))
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(100)
  expect(token.value).toBeUndefined()
  expect(sosNews.value?.text).toBe('登录过期，请重新登录')

  phone.send.mockReset().mockReturnValue(reply({ code: 0, data: { content: [] } }))
  for (const [user, sent] of [
    ['6', 0],
    ['8', 1]
  ] as const) {
    token.value = `session of ${user}`
    userId.value = user
    await nextTick()
    await vi.advanceTimersByTimeAsync(100)
    expect(calls()).toBe(sent)
    token.value = undefined
    await nextTick()
  }
})
