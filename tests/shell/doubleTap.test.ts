import { createApp, h } from 'vue'
import { expect, test, vi } from 'vitest'
import PageStack from '@/platform/pages/PageStack.vue'
import { closePages, definePages, openLayer, openPage, startOver } from '@/platform/pages/stack'

test('the second half of a double tap touches nothing that the first has opened or gone back to', async () => {
  const tapped = vi.fn<() => unknown>(() => openPage('/page'))
  const page = { render: () => h('button', { onClick: tapped }) }
  definePages({ routes: { page: { load: () => Promise.resolve({ default: page }) } }, tabs: [], loading: page, broken: page })
  startOver('/page')
  createApp(PageStack).mount(document.body)

  async function tap(clientX: number, name = '.shown button') {
    const button = await vi.waitUntil(() => document.querySelector(name))
    button.dispatchEvent(new MouseEvent('click', { clientX, bubbles: true }))
    await Promise.resolve()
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
  await tap(405)
  expect(tapped).toHaveBeenCalledTimes(3)
})
