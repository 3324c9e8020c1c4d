import { createApp, h, nextTick, type Component } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineDialogs } from '@/core/feedback'
import { usePage } from '@/core/page'
import { keepUpToDate } from '@/core/upToDate'
import { lastSave } from '@/core/waiting'
import { closePages, definePages, openPage, startOver, topPage, usePageRetry } from '@/platform/pages'
import PageStack from '@/platform/pages/PageStack.vue'

const empty = { render: () => null }
const broken = {
  setup() {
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
  show({ form: { setup: () => ((actions = usePage()), () => null) } })
  openPage('/form')
  const { confirm, back, later } = await vi.waitUntil(() => actions)

  const asked = confirm('离开？')
  openPage('/home')
  expect(await asked).toBeUndefined()
  openPage('/form')
  back()
  later(closePages, 0)
  expect(await confirm('离开？')).toBeUndefined()
  expect(topPage.value?.layers.size).toBe(0)
  await new Promise((resolve) => setTimeout(resolve, 5))
  expect(topPage.value?.path).toBe('form')
})

test('a form that was sent while an alert was read closes once the user is back on it', async () => {
  let actions: ReturnType<typeof usePage> | undefined
  show({ form: { setup: () => ((actions = usePage()), () => null) }, alert: empty })
  openPage('/form')
  const { back } = await vi.waitUntil(() => actions)
  openPage('/alert')
  back()
  await nextTick()
  expect(topPage.value?.path).toBe('alert')
  closePages()
  await nextTick()
  expect(topPage.value?.path).toBe('home')
})

test('a page that throws can be tried again and left', async () => {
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

test('rows can be used again although something was saved on their page while they were brought up to date', async () => {
  const answers: (() => void)[] = []
  const shown = { unsure: false, refresh: () => new Promise<void>((resolve) => answers.push(resolve)) }
  const list = { setup: () => (keepUpToDate(shown, { hasFailed: () => false, onShow: true }), () => h('ul')) }
  show({ list, form: empty })
  openPage('/list')
  await vi.waitUntil(() => document.querySelector('ul'))
  openPage('/form')
  await nextTick()
  lastSave.value = { unheard: false }
  await nextTick()
  expect(shown.unsure).toBe(true)
  closePages()
  await nextTick()
  lastSave.value = { unheard: false }
  answers.splice(0).forEach((answer) => answer())
  await vi.waitUntil(() => !shown.unsure)

  // After a refusal they don't wait for what the page shows next.
  lastSave.value = { unheard: true }
  await nextTick()
  expect([answers.length, shown.unsure]).toEqual([1, false])
})
