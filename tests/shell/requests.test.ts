/*
 * Sends requests against a stubbed fetch that the test answers by hand, and checks what becomes of
 * the reply, the session, the mask and the toast. Each call of fetch adds a function to answers,
 * so answers[0] settles the request that was sent first. The page stack, the token and the dialog
 * flag are shared state and are set anew before every test. Timers are fake, so delays pass only
 * when a test moves the clock.
 */
import { createApp, nextTick } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import Toast from '@/components/Toast.vue'
import { defineDialogs, shownToast, toastSuccess } from '@/core/feedback'
import { getResult, myRequest } from '@/core/requests'
import { isShowModal, signInPage, token } from '@/core/session'
import { shownMask } from '@/core/waiting'
import { definePages, openPage, pressBack, startOver, topPage } from '@/platform/pages'

const component = { render: () => null }
const question = 'api/app/user/get'

/** Answers the requests under way, in the order in which they were sent. */
let answers: ((status: number, body?: unknown) => void)[]

beforeEach(() => {
  answers = []
  vi.useFakeTimers()
  vi.stubGlobal(
    'fetch',
    () =>
      new Promise<Response>((resolve) =>
        answers.push((status, body = '') => {
          // A Response can't be made with the status 304.
          const response = new Response(JSON.stringify(body))
          // Only the status is replaced. The ok of this response still stems from the 200 it was
          // made with and stays true, even for an answer with 500.
          resolve(Object.defineProperty(response, 'status', { value: status }))
        })
      )
  )
  const load = () => Promise.resolve({ default: component })
  // The constant begins with a slash, while routes are keyed without one.
  const routes = Object.fromEntries(['list', 'form', signInPage.slice(1)].map((path) => [path, { load }]))
  definePages({ routes, tabs: ['list'], loading: component, broken: component })
  defineDialogs({ question: component, choice: component })
  startOver('/list')
  token.value = 'first session'
  isShowModal.value = false
})

test.each([
  [200, { code: 0, data: 1 }, { code: 0, data: 1 }],
  [200, { error: true, code: '301', msg: '已变更' }, { error: true, code: 301, msg: '已变更' }],
  [304, { code: 0, data: 1 }, { code: 0, data: 1 }],
  // Somebody on the way has answered in place of the back end.
  [200, '<html>', { error: true, msg: '网络不给力，请检测网络设置！', lost: true }],
  [200, { status: 'login' }, { error: true, lost: true }],
  [404, { status: 404, error: 'Not Found' }, { error: true, msg: '网络错误：404', lost: false }],
  // It may have been carried out before the server failed.
  [500, { error: true, code: 1, msg: '系统繁忙' }, { error: true, msg: '网络错误：500', lost: true }],
  [503, { status: 503, error: 'Service Unavailable' }, { error: true, msg: '网络错误：503', lost: true }]
])('status %i with %o is answered', async (status, body, expected) => {
  const reply = myRequest('GET', question)
  // This works only because fetch is called before myRequest first waits for anything; otherwise
  // the list would still be empty.
  answers[0]!(status, body)
  await vi.runAllTimersAsync()
  expect(await reply).toMatchObject(expected)
})

test('a question writes lists with commas, records as JSON, and leaves out what is missing', async () => {
  const fetch = vi.spyOn(globalThis, 'fetch')
  void myRequest('GET', 'api/app/system/message/readMessage', { type: 'USER', userId: undefined, messageId: ['1', '2'] })
  void myRequest('GET', 'api/app/work/matterApi/list', { pageNumber: 1, pageSize: 10, search: '', params: { state: '1,2' } })
  await vi.runAllTimersAsync()
  // Only the part after the question mark is compared, decoded. The undefined userId has vanished,
  // whereas the empty search stays as "search=".
  const asked = fetch.mock.calls.map(([url]) => decodeURIComponent(url as string).split('?')[1])
  expect(asked).toEqual(['type=USER&messageId=1,2', 'pageNumber=1&pageSize=10&search=&params={"state":"1,2"}'])
})

test('the session ends once, with one dialog, and only by an answer to a question of its own', async () => {
  // All three are asked in the first session. The first two end it, one by its status and one by a
  // code in a reply with status 200, yet only one dialog lies on the sign-in page.
  const replies = [1, 2, 3].map(() => getResult(question))
  answers[0]!(401)
  answers[1]!(200, { error: true, code: 401, msg: '登录过期' })
  await vi.runAllTimersAsync()
  expect(token.value).toBeUndefined()
  expect(topPage.value?.path).toBe('pages/login/login')
  expect(topPage.value?.layers.size).toBe(1)

  // The page goes on with what it was at.
  void getResult(question)
  // This question was asked without a session, so its refusal is passed over without a toast.
  answers[3]!(401, { error: true, code: 401, msg: '登录过期' })
  await vi.advanceTimersByTimeAsync(0)
  expect(shownToast.value).toBeUndefined()

  token.value = 'second session'
  startOver('/list')
  // The last answer to the first session arrives when a second has begun, and must not end that
  // one.
  answers[2]!(401)
  await vi.runAllTimersAsync()
  expect(token.value).toBe('second session')
  expect(await Promise.all(replies)).toEqual([undefined, undefined, undefined])
  expect(shownToast.value).toBeUndefined()
})

test('the mask lasts until the last answer, and until then nobody goes back', async () => {
  openPage('/form')
  void myRequest('GET', question, {}, { masked: true })
  void myRequest('GET', question, {}, { masked: true })
  // One of two masked requests has failed, but the other is still open, so the mask remains. The
  // back press is used up without closing the form.
  answers[0]!(500)
  await vi.advanceTimersByTimeAsync(1000)
  expect(shownMask.value?.text).toBe('加载中')
  expect(pressBack()).toBe(true)
  expect(topPage.value?.path).toBe('form')

  answers[1]!(200, {})
  await vi.advanceTimersByTimeAsync(1000)
  expect(shownMask.value).toBeUndefined()
  pressBack()
  expect(topPage.value?.path).toBe('list')
})

test('only the page that was sent is out of reach while the toast shows', async () => {
  createApp(Toast).mount(document.body)
  const blocking = async () => {
    // Vue updates the document only after a tick, so the class can't be read right after a change.
    await nextTick()
    return document.querySelector('.toast.blocking') !== null
  }
  openPage('/form')
  toastSuccess()
  expect(await blocking()).toBe(true)
  pressBack()
  expect(await blocking()).toBe(false)
  // Going back has only ended the blocking; the toast itself is still there over the list.
  expect(shownToast.value).toBeDefined()
})
