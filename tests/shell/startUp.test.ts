import { nextTick } from 'vue'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { defineDialogs } from '@/core/feedback'
import { token } from '@/core/session'
import { followSharedLink, startUp } from '@/startUp'
import { followBackKey } from '@/platform/app'
import { closePages, definePages, openPage, startOver, topPage } from '@/platform/pages'

const phone = vi.hoisted(() => ({ minimizeApp: vi.fn(), exitApp: vi.fn() }))
const takeAllBack = vi.hoisted(() => vi.fn())
const listeners: Record<string, (event?: { url: string }) => void> = {}

vi.mock('@capacitor/app', () => ({
  App: { ...phone, addListener: (name: string, listener: () => void) => (listeners[name] = listener) }
}))
vi.mock('@capacitor/screen-orientation', () => ({ ScreenOrientation: { lock: () => Promise.resolve() } }))
vi.mock('@/platform/device', async (original) => ({
  ...(await original<typeof import('@/platform/device')>()),
  isApp: () => true,
  isAndroidApp: () => true
}))
vi.mock('@/platform/phoneFiles', () => ({ takeAllBack }))
vi.mock('@/platform/http', () => ({
  sendRequest: ({ headers }: { headers?: { Authorization: string } }) =>
    Promise.resolve({ reply: { status: headers?.Authorization === 'expired' ? 401 : 200, body: { code: 0 } } })
}))

const signIn = 'pages/login/login'
const messages = 'pages/massage/messageindex'
const workbench = 'pages/work/workIndex'
const dashboard = 'pages/index/workList/BI/dailyOperation/dailyOperationIndex'
const guests = 'pages/index/workList/BI/importantVisitorAnalyse/importantVisitorAnalyse'
const trip = 'pages/index/workList/carTravel/travelMap'

beforeAll(() => {
  document.head.innerHTML = '<meta name="viewport" content="">'
  const component = { render: () => null }
  const load = () => Promise.resolve({ default: component })
  const routes = Object.fromEntries([signIn, messages, workbench, dashboard, guests, trip].map((path) => [path, { load }]))
  definePages({ routes, tabs: [messages, workbench], loading: component, broken: component })
  defineDialogs({ question: {}, choice: {} })
  startOver(messages)
  startUp()
})

beforeEach(() => {
  vi.useFakeTimers()
  startOver(messages)
})

test('the back key quits at the second press, and once someone has signed in leaves the app running', async () => {
  const announceQuit = vi.fn()
  followBackKey(announceQuit)
  const { backButton } = listeners
  backButton!()
  expect(announceQuit).toHaveBeenCalled()
  vi.advanceTimersByTime(3000)
  backButton!()
  expect(phone.exitApp).not.toHaveBeenCalled()
  backButton!()
  expect(phone.exitApp).toHaveBeenCalledTimes(1)

  token.value = 'session'
  await nextTick()
  token.value = undefined
  backButton!()
  expect(phone.minimizeApp).toHaveBeenCalledTimes(1)
  expect(phone.exitApp).toHaveBeenCalledTimes(1)
})

test.each([
  ['vexmoral://page=dailyOperationIndex', dashboard],
  ['vexmoral://page=importantVisitorAnalyse', guests],
  ['vexmoral://page=toString', workbench],
  ['vexmoral://page=', messages],
  ['vexmoral://elsewhere', messages]
])('%s opens %s', async (url, path) => {
  token.value = 'session'
  listeners.appUrlOpen!({ url })
  await vi.advanceTimersByTimeAsync(10)
  expect(topPage.value?.path).toBe(path)
})

test.each([
  ['nobody is signed in', undefined],
  ['the session has expired', 'expired']
])('where %s, a link waits until somebody has signed in', async (_, session) => {
  token.value = session
  for (const page of ['elsewhere', 'dailyOperationIndex']) {
    listeners.appUrlOpen!({ url: `vexmoral://page=${page}` })
    await vi.advanceTimersByTimeAsync(10)
  }
  expect(topPage.value?.path).toBe(signIn)
  token.value = 'session'
  await vi.advanceTimersByTimeAsync(0)
  expect(topPage.value?.path).toBe(dashboard)
})

test('a link to the workbench waits until nothing is under way', async () => {
  token.value = 'session'
  openPage(trip)
  for (const [page, opened] of [
    ['workIndex', trip],
    ['toString', trip],
    ['importantVisitorAnalyse', guests]
  ] as const) {
    listeners.appUrlOpen!({ url: `vexmoral://page=${page}` })
    await vi.advanceTimersByTimeAsync(10)
    expect(topPage.value?.path).toBe(opened)
  }
  listeners.appUrlOpen!({ url: 'vexmoral://page=workIndex' })
  await vi.advanceTimersByTimeAsync(10)
  closePages()
  await nextTick()
  expect(topPage.value?.path).toBe(trip)
  closePages()
  await nextTick()
  expect(topPage.value?.path).toBe(workbench)
})

test('only a no gives up what was open when the session ended', async () => {
  const asked = async () => {
    await vi.advanceTimersByTimeAsync(0)
    return [...topPage.value!.layers]
  }
  token.value = 'session'
  openPage(trip)
  token.value = undefined
  token.value = 'next session'
  for (const times of [1, 2]) {
    const [question] = await asked()
    expect(question, `asked ${times} times`).toBeDefined()
    question!.done()
  }
  token.value = undefined
  expect(await asked()).toEqual([])
  token.value = 'last session'
  const [question] = await asked()
  question!.done('')
  expect(await asked()).toEqual([])
  expect(topPage.value?.path).toBe(trip)
})

test.each([
  [`/${guests}?dateParam=2027-01-01`, guests, { dateParam: '2027-01-01' }],
  [`/${guests}?dateParam=2027-01-01&id=1`, guests, { dateParam: '2027-01-01' }],
  [`/${trip}?dateParam=&vehicleTripLogId=1`, messages, {}],
  [`//${guests}?dateParam=2027-01-01`, messages, {}],
  [`/${messages}?dateParam=/${guests}`, messages, {}]
])('the address %s opens %s', async (address, path, query) => {
  token.value = 'session'
  followSharedLink(address)
  await vi.advanceTimersByTimeAsync(0)
  expect(topPage.value).toMatchObject({ path, query })
})

test('the documents that somebody has opened go when they sign out, and not before', async () => {
  token.value = 'session'
  await nextTick()
  takeAllBack.mockClear()
  token.value = 'renewed session'
  await nextTick()
  expect(takeAllBack).not.toHaveBeenCalled()
  token.value = undefined
  await nextTick()
  expect(takeAllBack).toHaveBeenCalledTimes(1)
})
