/*
 * Mounts the real page stack with one page, whose button does whatever the mock is told to, and
 * counts which taps get through. Taps are told apart by place: 5 px away is the second half of a
 * double tap, 100 px away is a new one. In turn a tap opens a page, closes one, closes a layer and
 * changes the button's words.
 */
import { createApp, h, nextTick, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import PageStack from '@/platform/pages/PageStack.vue'
import { closePages, definePages, openLayer, openPage, startOver } from '@/platform/pages/stack'

test('a tap touches nothing that has come under the finger meanwhile, and no more does the second half of a double tap', async () => {
  const tapped = vi.fn<() => unknown>(() => openPage('/page'))
  const words = ref('确认答案')
  const page = { render: () => h('button', { onClick: tapped }, words.value) }
  definePages({ routes: { page: { load: () => Promise.resolve({ default: page }) } }, tabs: [], loading: page, broken: page })
  startOver('/page')
  createApp(PageStack).mount(document.body)

  async function tap(clientX: number, name = '.shown button') {
    const button = await vi.waitUntil(() => document.querySelector(name))
    // Both halves say detail 1, so the count of clicks can't give the second one away.
    button.dispatchEvent(new MouseEvent('click', { clientX, detail: 1, bubbles: true }))
    await nextTick()
  }
  await tap(100)
  await tap(105)
  expect(tapped).toHaveBeenCalledTimes(1)
  await tap(200)
  expect(tapped).toHaveBeenCalledTimes(2)

  tapped.mockImplementation(() => closePages())
  await tap(300)
  await tap(305)
  expect(tapped).toHaveBeenCalledTimes(3)

  void openLayer((_props, { emit }) => h('i', { role: 'dialog', onClick: () => emit('done') }))
  await tap(400, '[role=dialog]')
  // The layer is gone, so this tap meets the page's button below it and must do nothing.
  await tap(405)
  expect(tapped).toHaveBeenCalledTimes(3)

  startOver('/page')
  await nextTick()
  tapped.mockImplementation(() => (words.value = '下一题'))
  await tap(500)
  await tap(505)
  expect(tapped).toHaveBeenCalledTimes(4)
  // The finger goes down on 下一题, and the words change before the click. Though far from the last
  // tap, it must not count.
  document.querySelector('.shown button')!.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  words.value = '提交'
  await nextTick()
  await tap(600)
  expect(tapped).toHaveBeenCalledTimes(4)
})
