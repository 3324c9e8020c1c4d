/*
 * Mounts a page stack in the test's document and checks what a page's actions, its retry button
 * and its answers do once the user has moved on, come back or saved something. Each test begins
 * with show(), which registers its pages beside an empty home tab and starts there; the test then
 * opens pages and reads topPage. Pages load through promises, so a test waits until the page's
 * setup has handed out its actions before it uses them.
 */
import { createApp, h, nextTick, type Component } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { useAnswer } from '@/core/answer'
import { defineDialogs, shownToast } from '@/core/feedback'
import { usePage } from '@/core/page'
import { lastSave } from '@/core/waiting'
import { closePages, definePages, openPage, startOver, topPage, usePageRetry } from '@/platform/pages'
import PageStack from '@/platform/pages/PageStack.vue'

const empty = { render: () => null }
const broken = {
  setup() {
    // The stack shows this component in place of a page that threw, and the button's id is how the
    // test finds it.
    const retry = usePageRetry()
    return () => h('button', { id: 'retry', onClick: retry })
  }
}

function show(pages: Record<string, Component>) {
  const routes = Object.fromEntries(
    Object.entries({ home: empty, ...pages }).map(([path, page]) => [path, { load: () => Promise.resolve({ default: page }) }])
  )
  definePages({ routes, tabs: ['home'], loading: empty, broken })
  defineDialogs({ question: empty, choice: empty })
  startOver('/home')
  document.body.replaceChildren()
  createApp(PageStack).mount(document.body)
}

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}))

test('a page does nothing to the app any more once the user has moved on', async () => {
  let actions: ReturnType<typeof usePage> | undefined
  // The comma expression keeps the actions for the test and then returns a render function that
  // draws nothing.
  show({ form: { setup: () => ((actions = usePage()), () => null) } })
  openPage('/form')
  const { confirm, back, later } = await vi.waitUntil(() => actions)

  const asked = confirm('离开？')
  // The question is still open when the page is left. It settles as undefined, so its asker isn't
  // left waiting.
  openPage('/home')
  expect(await asked).toBeUndefined()
  // A second form with the same path now lies on top, but back, later and confirm were taken from
  // the first one. None of them may close the new form or put a dialog over it.
  openPage('/form')
  back()
  later(closePages, 0)
  expect(await confirm('离开？')).toBeUndefined()
  expect(topPage.value?.layers.size).toBe(0)
  // The delay of 0 has run out well within these 5 ms, so a form that is still on top shows that
  // the callback was dropped.
  await new Promise((resolve) => setTimeout(resolve, 5))
  expect(topPage.value?.path).toBe('form')
})

test('a form that was sent while an alert was read closes once the user is back on it', async () => {
  let actions: ReturnType<typeof usePage> | undefined
  show({ form: { setup: () => ((actions = usePage()), () => null) }, alert: empty })
  openPage('/form')
  const { back } = await vi.waitUntil(() => actions)
  openPage('/alert')
  // The form lies under the alert here, so going back must not close the alert. The wish is kept
  // until the form is on top again, and then home appears.
  back()
  await nextTick()
  expect(topPage.value?.path).toBe('alert')
  closePages()
  await nextTick()
  expect(topPage.value?.path).toBe('home')
})

/** In milliseconds */
const almost = 1900
/**
 * The toast names the page that it blocks, so taps get through as soon as another page is on top.
 * Without a toast they get through as well.
 */
const tapping = () => shownToast.value?.blocked !== topPage.value

test('after a success the form closes by itself, also where an alert is read meanwhile, unless the user was quicker', async () => {
  let actions: ReturnType<typeof usePage> | undefined
  show({ form: { setup: () => ((actions = usePage()), () => null) }, alert: empty })
  // The actions are cleared first, or the wait would end at once with those of the form before.
  // The clock is faked once the form is there, so that the timer set by closeWithSuccess obeys
  // passes().
  const send = async () => {
    actions = undefined
    openPage('/form')
    const { closeWithSuccess } = await vi.waitUntil(() => actions)
    vi.useFakeTimers({ toFake: ['setTimeout'] })
    closeWithSuccess('添加成功')
  }
  const passes = async (time: number) => {
    vi.advanceTimersByTime(time)
    await nextTick()
    return topPage.value?.path
  }

  await send()
  // After 1900 ms the form is still shown and out of reach; 100 ms more make 2000, and it has
  // closed.
  expect([await passes(almost), tapping()]).toEqual(['form', false])
  expect(await passes(100)).toBe('home')

  vi.useRealTimers()
  await send()
  // The 2000 ms run out while the alert covers the form. The alert stays, and closing it leads
  // straight to home, because the form underneath goes as soon as it would be shown.
  openPage('/alert')
  expect([await passes(almost), tapping()]).toEqual(['alert', true])
  expect(await passes(100)).toBe('alert')
  closePages()
  expect(await passes(0)).toBe('home')

  vi.useRealTimers()
  // Here the user closes the form before its time is up. The timer must then not close the alert
  // that was lying beneath it.
  openPage('/alert')
  await send()
  closePages()
  expect(await passes(2000)).toBe('alert')
  vi.useRealTimers()
})

test('a page that throws can be tried again and left', async () => {
  // Without a place the render function throws, and the page for broken ones appears. Filling it
  // in before the click lets the second attempt succeed.
  const record: { place?: { name: string } } = {}
  show({ record: () => h('p', record.place!.name) })
  openPage('/record')
  const retry = await vi.waitUntil(() => document.querySelector<HTMLElement>('#retry'))
  expect(console.error).toHaveBeenCalled()
  record.place = { name: '北门' }
  retry.click()
  await vi.waitUntil(() => document.querySelector('.shown p')?.textContent === '北门')
  closePages()
  await nextTick()
  expect(topPage.value?.path).toBe('home')
})

test('what a save may have changed is in doubt until the latest question is answered', async () => {
  // Holds the resolvers of the open questions, oldest first. answered() takes out the first and
  // settles it; without data it stands for an answer that failed.
  const answers: ((data?: string) => void)[] = []
  const ask = () => new Promise<{ data?: string }>((resolve) => answers.push((data) => resolve({ data })))
  const answered = (data?: string) => answers.splice(0, 1)[0]!(data)
  let record!: ReturnType<typeof useAnswer<string>>
  show({ record: { setup: () => ((record = useAnswer(ask, { onShow: true })), () => h('p')) }, form: empty })
  openPage('/record')
  await vi.waitUntil(() => answers.length)
  answered('read')
  await vi.waitUntil(() => record.answer)

  openPage('/form')
  await nextTick()
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // A save puts the record in doubt while it lies under the form. The empty answer turns "awaited"
  // into "failed", and 3000 ms more don't turn that into "late".
  lastSave.value = { unheard: false }
  await nextTick()
  expect(record.unsure).toBe('awaited')
  answered()
  await vi.waitUntil(() => record.unsure === 'failed')
  vi.advanceTimersByTime(3000)
  expect(record.unsure).toBe('failed')

  // This time nothing is answered within 3000 ms, so the doubt becomes "late" and the question
  // stays open.
  lastSave.value = { unheard: false }
  await nextTick()
  vi.advanceTimersByTime(3000)
  vi.useRealTimers()
  expect(record.unsure).toBe('late')

  // Whoever comes back then asks anew.
  closePages()
  // Two questions are open now: the one asked after the save and the one asked on return. The
  // first answer belongs to the older and leaves the doubt; only the second clears it.
  await vi.waitUntil(() => answers.length === 2)
  answered('read')
  await new Promise((resolve) => setTimeout(resolve, 5))
  expect(record.unsure).toBe('late')
  answered('read')
  await vi.waitUntil(() => !record.unsure)

  // After a refusal its buttons don't wait for what the page shows next.
  lastSave.value = { unheard: true }
  await nextTick()
  // One question is out again, yet the record isn't in doubt.
  expect([answers.length, record.unsure]).toEqual([1, undefined])
})
