/*
 * Tests how calls for help are repeated, recognised and remembered, on fake timers and without a
 * network. In the faked HTTP layer a POST is a call going out, and other requests read the list of
 * events by which a call with a lost answer can be recognised. `press` reads that list before
 * calling, and `timesOf` records when attempts are made. The modules keep their state between
 * tests, so each test gets a user of its own. Most tests change the answers midway and then look
 * at the state, the news or the number of calls.
 */
import { nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { getWhereabouts, onMap } from '@/core/location'
import { getDistance, type MapPoint } from '@/core/points'
import { token, userId, userPhoneNumber } from '@/core/session'
import { storedRef } from '@/platform/storage'
import { placeOfEmergency } from '@/shared/emergencies/report'
import { callForHelp, sosHeard, sosNews, sosStateOf } from '@/shared/emergencies/sos'
import { lookAround } from '@/shared/emergencies/untilHeard'

interface Request {
  url: string
  method: string
  body?: string
  timeout: number
}

const phone = vi.hoisted(() => ({ send: vi.fn<(request: Request) => unknown>(), locate: vi.fn<() => Promise<unknown>>() }))
// Wrapped in a promise, so an answer may be given as a plain value or as a promise.
vi.mock('@/platform/http', () => ({ sendRequest: (request: Request) => Promise.resolve(phone.send(request)) }))
vi.mock('@/platform/position', () => ({ readPosition: phone.locate, isRough: () => false, watchPosition: vi.fn() }))
// Everything but `confirm` stays real.
vi.mock('@/core/feedback', async (original) => ({ ...(await original<object>()), confirm: vi.fn() }))

const reply = (body: object) => ({ reply: { status: 200, headers: {}, body } })
const lost = { failure: 'offline' }
/**
 * Counts attempts, not successes. The count starts at zero in each test because the mock is reset.
 */
const calls = () => phone.send.mock.calls.filter(([{ method }]) => method === 'POST').length

/**
 * The phone number matches the one set for the user before each test. The creation time lies years
 * back, so a call can't be recognised by being recent.
 */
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
  // Unless a test says otherwise, each request fails and no position is given.
  phone.send.mockReset().mockReturnValue(lost)
  phone.locate.mockReset().mockResolvedValue('denied')
  // Each with nothing left of the calls before
  userId.value = crypto.randomUUID()
  userPhoneNumber.value = own('').phone
  token.value = `session of ${userId.value}`
})

/** As whoever holds the button: what is there is read before the call goes out. */
async function press(type = { id: '1' }) {
  lookAround()
  await vi.advanceTimersByTimeAsync(100)
  callForHelp(type)
}

/** When a call went out, in seconds since the first press */
async function timesOf(seconds: number, answer: (request: Request) => unknown) {
  // Measured with `performance.now()`, which doesn't jump when the system time is set back below.
  // Timing that relied on the date would show up as shifted attempts.
  const start = performance.now()
  const times: number[] = []
  phone.send.mockImplementation((request) => {
    if (request.method === 'POST') times.push(Math.floor((performance.now() - start) / 1000))
    return answer(request)
  })
  callForHelp({ id: '1' })
  // A phone sets its clock by the net.
  vi.setSystemTime(Date.now() - 500)
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  return times
}

const listOf = (events: readonly object[] = []) => reply({ code: 0, data: { content: [...events] } })
const busy = reply({ error: true, code: 1, msg: '系统繁忙' })
/**
 * Fails only after the request's own timeout, so the waits in the table include the time spent
 * hanging.
 */
const hang = ({ timeout }: Request) => later(timeout).then(() => ({ failure: 'timeout' }))

// Each row holds the answer to a call, the answer to a look at the list, and the seconds at which
// calls go out. A refusal is repeated each second, and a call missing from a readable list every 3
// s. If the list can't be read, the waits grow: 10, 17 and 24 s lead to 10, 27 and 51.
test.for<[string, (request: Request) => unknown, (request: Request) => unknown, number[]]>([
  ['is refused', () => busy, () => lost, [0, 1, 2, 3]],
  ['breaks off, and is not in the list, where an earlier one is', () => lost, () => listOf([own('1')]), [0, 3, 6]],
  ['breaks off, and nobody can read the list', () => lost, () => reply({ error: true }), [0, 10, 27, 51]],
  ['hangs, and is not in the list', hang, () => listOf(), [0, 10, 30]],
  ['hangs like all the rest', hang, hang, [0, 14, 35]]
])('a call that %s goes out anew', async ([, toCalls, toLooks, times]) => {
  // Stops just short of the next full second. With a last attempt at 3 the run takes 3.9 s, so one
  // that came too early would appear as an extra entry.
  const seconds = times.at(-1)! + 0.9
  expect(await timesOf(seconds, (request) => (request.method === 'POST' ? toCalls : toLooks)(request))).toEqual(times)
})

test('after a lost answer the call counts as out once the list holds what it did not before, whatever the clocks say', async () => {
  // An earlier call of the user's own is in the list from the start and must not be taken for the
  // new one.
  const events = [own('1'), others('2')]
  answerWith(events, () => lost)
  lookAround()
  await vi.advanceTimersByTimeAsync(100)
  // The button is touched in a dead spot.
  phone.send.mockReturnValue(lost)
  await press()
  await vi.advanceTimersByTimeAsync(100)
  answerWith(events, () => lost)
  // New, but with another phone number, so it doesn't count, and the call goes out a second time.
  events.unshift(others('3'))
  await vi.advanceTimersByTimeAsync(4000)
  expect(calls()).toBe(2)
  // Now there is an event of the user's own that wasn't there before. The call counts as out, and
  // no third attempt follows.
  events.unshift(own('4'))
  await vi.advanceTimersByTimeAsync(60_000)
  expect(calls()).toBe(2)
  expect(sosStateOf('1')).toBe('ready')
  // The next one isn't taken for it.
  answerWith(events, () => lost)
  // By now '4' is known from before the press, so this call has to stay open as long as its
  // answers are lost.
  await press()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(sosStateOf('1')).not.toBe('ready')
})

test('a call whose answer got lost is found while another is refused again and again', async () => {
  const events = [own('1')]
  // A call of kind '2' is refused each time. One of the other kind is stored although its answer
  // is lost, and the '2' given to that event is its id, not a kind.
  phone.send.mockImplementation(({ method, body }) => {
    if (method !== 'POST') return listOf(events)
    if (body?.includes('"2"')) return busy
    events.unshift(own('2'))
    return lost
  })
  callForHelp({ id: '2' })
  lookAround()
  await vi.advanceTimersByTimeAsync(4000)
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(20_000)
  // Each attempt of kind '1' would add an event, so a length of 2 shows that it went out once.
  expect([sosStateOf('1'), events.length]).toEqual(['ready', 2])
})

test('whoever presses again sends the call anew, unless that has just been done', async () => {
  const unreadable = () => reply({ error: true })
  // As in the table, attempts fall at 0, 10, 27 and 51 s. The press comes at 52, just after the
  // fourth, and so adds nothing at first.
  expect(await timesOf(52, ({ method }) => (method === 'POST' ? lost : unreadable()))).toHaveLength(4)
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(200)
  expect(calls()).toBe(4)
  // The growing waits would put the next attempt much later than this, so the fifth call is owed
  // to the press.
  await vi.advanceTimersByTimeAsync(6000)
  expect(calls()).toBe(5)
})

test('nobody is told that a call is not out while it may be', async () => {
  await press()
  await vi.advanceTimersByTimeAsync(5100)
  // The answer was lost, so the call may have arrived, and the title leaves that open.
  expect(sosNews.value[0]?.title).toBe('求救可能没有发出')
  // The list can be read and is empty, and the repeated call is refused. Now it is certain that
  // nothing is out, and the news gives the reason.
  answerWith([], () => busy)
  await vi.advanceTimersByTimeAsync(2000)
  expect(sosNews.value).toMatchObject([{ title: '求救还没有发出', text: '正在自动重发（系统繁忙）' }])
})

test('what is answered late of one call says nothing of the next', async () => {
  // This success arrives 20 s after the first call, when a second one is already open.
  answerWith([], () => later(20_000).then(() => reply({ code: 0 })))
  await press()
  await vi.advanceTimersByTimeAsync(5000)
  answerWith([], () => reply({ code: 0 }))
  await vi.advanceTimersByTimeAsync(5000)
  expect(sosStateOf('1')).toBe('ready')
  answerWith([], () => lost)
  await press()
  // The late answer falls within this span and must not mark the second call as out.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(sosStateOf('1')).not.toBe('ready')
})

test('a call that was open when the app was brought up to date goes on, unless that is long ago', async () => {
  answerWith([], () => reply({ code: 0 }))
  // One call was in doubt until just now, the other until an hour ago.
  const known = { 1: Date.now(), 2: Date.now() - 3_600_000 }
  const open = Object.entries(known).map(([id, until]) => [id, { type: { id }, before: [], doubt: { id: 'x', until } }])
  token.value = undefined
  // Stored by user and then by kind. The session is ended before and begun again after, so that
  // the calls are taken up from storage.
  storedRef('callsForHelp').value = { [userId.value!]: Object.fromEntries(open) as unknown }
  await nextTick()
  token.value = 'another'
  await vi.advanceTimersByTimeAsync(6000)
  // The recent call is sent and gets through. The old one is reported as lost without being sent,
  // which leaves a single request.
  expect([sosStateOf('1'), sosStateOf('2')]).toEqual(['ready', 'lost'])
  expect(calls()).toBe(1)
})

// After 5 s the earlier reading still counts, though the phone would now say otherwise. After 60 s
// a new one is taken, and if there is none, the old one serves after all.
test.for([
  [5000, there, here],
  [60_000, there, there],
  [60_000, 'none', here]
] as const)('the place is that of the last 10 s, a new one or else an older: after %d ms', async ([time, reading, told]) => {
  phone.locate.mockResolvedValue(here)
  await getWhereabouts()
  await vi.advanceTimersByTimeAsync(time)
  phone.locate.mockResolvedValue(reading)
  // Not awaited at once, since the fake clock has to move on for a reading that doesn't come.
  const place = placeOfEmergency()
  await vi.advanceTimersByTimeAsync(3000)
  expect(getDistance((await place) as MapPoint, onMap(told))).toBeLessThan(1)
})

test('each kind of emergency is a call of its own, be it given up, refused or out', async () => {
  // Reads the kind from each request with a body. Looks at the list have none and are left out.
  const kinds = () =>
    phone.send.mock.calls.flatMap(([{ body }]) =>
      body ? [(JSON.parse(body) as { scenicSpotSecurityTypeId: string }).scenicSpotSecurityTypeId] : []
    )
  answerWith([], () => reply({ error: true, code: 1, msg: '系统繁忙' }))
  callForHelp({ id: '2', name: '消防救援' })
  await vi.advanceTimersByTimeAsync(100)
  answerWith([], () => reply({ code: 0 }))
  callForHelp({ id: '3', name: '反恐防暴' })
  await vi.advanceTimersByTimeAsync(100)
  expect(kinds()).toEqual(['2', '3'])
  // The array must match in length too, so the accepted call of kind '3' may not leave any news.
  expect(sosNews.value).toMatchObject([{ type: { name: '消防救援' }, text: '正在自动重发（系统繁忙）' }])
  expect([sosHeard.value[2], sosHeard.value[3]]).toEqual([undefined, expect.any(String)])
  // What was refused goes out by itself.
  await vi.advanceTimersByTimeAsync(1000)
  expect(sosNews.value).toEqual([])
})

test('after a quarter of an hour, be the phone asleep meanwhile, nobody is alerted before the user has said so', async () => {
  phone.send.mockReturnValue(lost)
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  callForHelp({ id: '1' })
  // Still within the quarter of an hour, so the call is being repeated.
  await vi.advanceTimersByTimeAsync(14 * 60_000)
  expect(sosNews.value[0]?.text).toBe('网络不给力，正在自动重发')
  // Moves the clock by an hour without running any timers, as if the phone had slept.
  vi.setSystemTime(Date.now() + 3_600_000)
  answerWith([], () => reply({ code: 0 }))
  // Clears the count but keeps the answers. A call would now succeed, so zero means that none was
  // tried.
  phone.send.mockClear()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(calls()).toBe(0)
  expect(sosNews.value[0]?.text).toBe('如仍需要，请重新发送')
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(100)
  expect(calls()).toBe(1)
})

test('a call that the end of the session has stopped goes out once its user, and nobody else, is signed in again', async () => {
  const caller = userId.value!
  // Code 401 ends the session, so the token is gone while the call stays open for its user.
  phone.send.mockReturnValue(reply({ error: true, code: 401, msg: '登录过期，请重新登录' }))
  callForHelp({ id: '1' })
  await vi.advanceTimersByTimeAsync(100)
  expect(token.value).toBeUndefined()
  expect(sosNews.value[0]?.text).toBe('请登录后继续求救')

  phone.send.mockReset().mockReturnValue(reply({ code: 0, data: { content: [] } }))
  // The count runs on through both rounds: still 0 after somebody else has signed in, then 1 once
  // the caller is back.
  for (const [user, sent] of [
    ['somebody else', 0],
    [caller, 1]
  ] as const) {
    token.value = `session of ${user}`
    userId.value = user
    await nextTick()
    await vi.advanceTimersByTimeAsync(1000)
    expect(calls()).toBe(sent)
    // Signed out between the rounds, so that the next user begins a session of their own.
    token.value = undefined
    await nextTick()
  }
})
