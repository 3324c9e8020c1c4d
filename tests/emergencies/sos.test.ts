import { nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { getWhereabouts, onMap } from '@/core/location'
import { getDistance, type MapPoint } from '@/core/points'
import { token, userId, userPhoneNumber } from '@/core/session'
import { placeOfEmergency } from '@/shared/emergencies/report'
import { callForHelp, lookAround, sosNews, sosSentAt, sosStateOf } from '@/shared/emergencies/sos'

interface Request {
  url: string
  method: string
  body?: string
  timeout: number
}

const phone = vi.hoisted(() => ({ send: vi.fn<(request: Request) => unknown>(), locate: vi.fn<() => Promise<unknown>>() }))
vi.mock('@/platform/http', () => ({ sendRequest: (request: Request) => Promise.resolve(phone.send(request)) }))
vi.mock('@/platform/position', () => ({ readPosition: phone.locate, isRough: () => false, watchPosition: vi.fn() }))
vi.mock('@/core/feedback', async (original) => ({ ...(await original<object>()), confirm: vi.fn() }))

const reply = (body: object) => ({ reply: { status: 200, headers: {}, body } })
const lost = { failure: 'offline' }
const calls = () => phone.send.mock.calls.filter(([{ method }]) => method === 'POST').length

const own = (id: string) => ({
  id,
  eventType: 'SOS',
  userName: '王敏',
  phone: '13800000008',
  createTime: '2020-01-01 08:00:00'
})
/** Of somebody who has the same name */
const others = (id: string) => ({ ...own(id), phone: '13800000009' })

const here = { latitude: 30.15, longitude: 118.16 }
const there = { latitude: 30.17, longitude: 118.16 }

const later = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

/** What the back end holds, and what it answers to a call */
function answerWith(events: readonly object[], toCalls: () => unknown) {
  phone.send.mockImplementation(({ method }) => (method === 'POST' ? toCalls() : reply({ code: 0, data: { content: events } })))
}

beforeEach(() => {
  vi.useFakeTimers()
  phone.send.mockReset().mockReturnValue(lost)
  phone.locate.mockReset().mockResolvedValue('denied')
  // Each with nothing left of the calls before
  userId.value = crypto.randomUUID()
  userPhoneNumber.value = own('').phone
  token.value = `session of ${userId.value}`
})

test('after a lost answer the call counts as out once the list holds what it did not before, whatever the clocks say', async () => {
  const events = [own('1'), others('2')]
  answerWith(events, () => lost)
  lookAround()
  // The page is opened in a dead spot.
  phone.send.mockReturnValue(lost)
  lookAround()
  answerWith(events, () => lost)
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(100)
  events.unshift(others('3'))
  await vi.advanceTimersByTimeAsync(5000)
  expect(calls()).toBe(2)
  events.unshift(own('4'))
  // To press again is the same call.
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(calls()).toBe(2)
  expect(sosStateOf('1')).toBe('ready')
})

test('nobody is told that a call is not out while it may be', async () => {
  phone.send.mockReturnValue(lost)
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(5100)
  expect(sosNews.value[0]?.title).toBe('求救可能没有发出')
  expect(calls()).toBe(1)
  answerWith([], () => reply({ error: true, code: 1, msg: '应急事件类型不存在' }))
  await vi.advanceTimersByTimeAsync(1100)
  expect(sosNews.value).toMatchObject([{ title: '求救还没有发出', text: '正在自动重发（应急事件类型不存在）' }])
})

test('one request that hangs, be it the call or the look whether that has arrived, holds up help for less than 10 s', async () => {
  for (const hanging of ['POST', 'GET']) {
    let hangs = true
    phone.send.mockReset().mockImplementation(({ method, timeout }) => {
      if (method !== hanging || !hangs) return hangs ? lost : reply({ code: 0, data: { content: [] } })
      hangs = false
      return new Promise((resolve) => setTimeout(resolve, timeout, { failure: 'timeout' }))
    })
    void callForHelp({ id: '1' })
    await vi.advanceTimersByTimeAsync(9500)
    expect(sosStateOf('1')).toBe('ready')
    expect(calls()).toBe(2)
  }
})

test.for([
  ['all requests', 7000, 13_500],
  ['calls alone', 0, 30_000]
] as const)('where %s take long, one call is one call, and is known to be out soon', async ([, toLook, known]) => {
  const events: object[] = []
  phone.send.mockImplementation(async ({ method }) => {
    await later(method === 'POST' ? 7000 : toLook)
    if (method === 'POST') events.unshift(own(`${known}`))
    const answer = reply({ code: 0, data: { content: [...events] } })
    if (method === 'POST') await later(6000)
    return answer
  })
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(known)
  expect(sosStateOf('1')).toBe('ready')
  expect(events).toHaveLength(1)
})

test('where answers take 6 s and one gets lost, a look that began before the call tells that it is out', async () => {
  const events = [own('1')]
  phone.send.mockImplementation(async ({ method }) => {
    await later(3000)
    if (method === 'POST') events.unshift(own('2'))
    const answer = method === 'POST' ? lost : reply({ code: 0, data: { content: [...events] } })
    await later(3000)
    return answer
  })
  lookAround()
  await vi.advanceTimersByTimeAsync(2000)
  lookAround()
  await vi.advanceTimersByTimeAsync(2000)
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(20_000)
  expect(sosStateOf('1')).toBe('ready')
  expect(events).toHaveLength(2)
})

test.for([
  [5000, there, here],
  [60_000, there, there],
  [60_000, 'none', here]
] as const)('the place is that of the last 10 s, a new one or else an older: after %d ms', async ([time, reading, told]) => {
  phone.locate.mockResolvedValue(here)
  await getWhereabouts()
  await vi.advanceTimersByTimeAsync(time)
  phone.locate.mockResolvedValue(reading)
  const place = placeOfEmergency()
  await vi.advanceTimersByTimeAsync(3000)
  expect(getDistance((await place) as MapPoint, onMap(told))).toBeLessThan(1)
})

test('a second call alerts everybody once, though nobody could read the list since the first', async () => {
  phone.send.mockImplementation(({ method }) => (method === 'POST' ? reply({ code: 0 }) : lost))
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(2000)
  expect(sosStateOf('1')).toBe('ready')
  phone.send.mockClear()
  const events = [own('1')]
  answerWith(events, () => {
    events.unshift(own('2'))
    return lost
  })
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(5000)
  expect(calls()).toBe(1)
  expect(sosStateOf('1')).toBe('ready')
})

test('what a phone still sends of a call that is out by then is not taken for the next one', async () => {
  const events: object[] = []
  let isHeld = true
  phone.send.mockImplementation(({ method, timeout }) => {
    if (method === 'POST') setTimeout(() => events.unshift(own(crypto.randomUUID())), isHeld ? 40_000 : 0)
    if (method !== 'POST' || !isHeld) return reply({ code: 0, data: { content: [...events] } })
    isHeld = false
    return later(timeout).then(() => ({ failure: 'timeout' }))
  })
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(20_000)
  expect(sosStateOf('1')).toBe('ready')
  lookAround()
  await vi.advanceTimersByTimeAsync(30_000)
  expect(events).toHaveLength(2)
  answerWith(events, () => lost)
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(sosStateOf('1')).toBe('unsure')
})

test('each kind of emergency is a call of its own, be it given up, refused or out', async () => {
  const kinds = () =>
    phone.send.mock.calls.flatMap(([{ body }]) =>
      body ? [(JSON.parse(body) as { scenicSpotSecurityTypeId: string }).scenicSpotSecurityTypeId] : []
    )
  answerWith([], () => reply({ error: true, code: 1, msg: '系统繁忙' }))
  void callForHelp({ id: '2', name: '消防救援' })
  await vi.advanceTimersByTimeAsync(100)
  answerWith([], () => reply({ code: 0 }))
  void callForHelp({ id: '3', name: '反恐防暴' })
  await vi.advanceTimersByTimeAsync(100)
  expect(kinds()).toEqual(['2', '3'])
  expect(sosNews.value).toMatchObject([{ type: { name: '消防救援' }, text: '正在自动重发（系统繁忙）' }])
  expect([sosSentAt.value[2], sosSentAt.value[3]]).toEqual([undefined, expect.any(String)])
  // What was refused goes out by itself.
  await vi.advanceTimersByTimeAsync(1000)
  expect(sosNews.value).toEqual([])
})

test('after a quarter of an hour, be the phone asleep meanwhile, nobody is alerted before the user has said so', async () => {
  phone.send.mockReturnValue(lost)
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(14 * 60_000)
  expect(sosNews.value[0]?.text).toBe('网络不给力，正在自动重发')
  vi.setSystemTime(Date.now() + 3_600_000)
  answerWith([], () => reply({ code: 0 }))
  phone.send.mockClear()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(calls()).toBe(0)
  expect(sosNews.value[0]?.text).toBe('如仍需要，请重新发送')
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(100)
  expect(calls()).toBe(1)
})

test('a call that the end of the session has stopped goes out once its user, and nobody else, is signed in again', async () => {
  const caller = userId.value!
  phone.send.mockReturnValue(reply({ error: true, code: 401, msg: '登录过期，请重新登录' }))
  void callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(100)
  expect(token.value).toBeUndefined()
  expect(sosNews.value[0]?.text).toBe('请登录后继续求救')

  phone.send.mockReset().mockReturnValue(reply({ code: 0, data: { content: [] } }))
  for (const [user, sent] of [
    ['somebody else', 0],
    [caller, 1]
  ] as const) {
    token.value = `session of ${user}`
    userId.value = user
    await nextTick()
    await vi.advanceTimersByTimeAsync(1000)
    expect(calls()).toBe(sent)
    token.value = undefined
    await nextTick()
  }
})
