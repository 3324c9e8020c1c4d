import { nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { dayText, timeText } from '@/core/dates'
import { token, userId, userPhoneNumber } from '@/core/session'
import { callForHelp, sosFailure, sosState } from '@/shared/emergencies/sos'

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

const momentsAgo = (time: number) => {
  const date = new Date(Date.now() - time)
  return `${dayText(date)} ${timeText(date)}`
}

beforeEach(() => {
  vi.useFakeTimers()
  phone.send.mockReset()
  token.value = 'session'
  userId.value = '8'
  userPhoneNumber.value = '13800000008'
})

test('after a lost answer the call counts as out only if it has arrived, and is sent again until then', async () => {
  const [older, other] = [
    { eventType: 'SOS', phone: '13800000008', createTime: momentsAgo(600_000) },
    { eventType: 'SOS', phone: '13800000006', createTime: momentsAgo(0) }
  ]
  const arrived = [other, older]
  phone.send.mockImplementation(({ method }) => (method === 'POST' ? lost : reply({ data: { content: arrived } })))
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(100)
  expect(sosFailure.value).toBe('网络不给力，仍在发送')
  await vi.advanceTimersByTimeAsync(1500)
  expect(calls()).toBe(2)
  arrived.unshift({ ...older, createTime: momentsAgo(0) })
  await vi.advanceTimersByTimeAsync(5000)
  expect(calls()).toBe(2)
  expect(sosState.value).toBe('ready')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(calls()).toBe(2)
})

test('one request that hangs, be it the call or the look whether that has arrived, holds up help for less than 10 s', async () => {
  for (const hanging of ['POST', 'GET']) {
    let hangs = true
    phone.send.mockReset().mockImplementation(({ method, timeout }) => {
      if (method !== hanging || !hangs) return hangs ? lost : reply({ code: 0 })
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
  expect(sosFailure.value).toBe('登录过期，请重新登录')

  // Another call of theirs, moments before, isn't this one.
  const another = { eventType: 'SOS', phone: '13800000008', createTime: momentsAgo(1000) }
  phone.send.mockReset().mockReturnValue(reply({ code: 0, data: { content: [another] } }))
  for (const [user, sent] of [['6', 0], ['8', 1]] as const) {
    token.value = `session of ${user}`
    userId.value = user
    await nextTick()
    await vi.advanceTimersByTimeAsync(100)
    expect(calls()).toBe(sent)
    token.value = undefined
    await nextTick()
  }
})
