/*
 * Checks that a second toast replaces the text of a success toast but not its block on the page,
 * so the form beneath stays closed to another sending.
 */
import { expect, test } from 'vitest'
import { shownToast, toast, toastSuccess } from '@/core/feedback'
import { definePages, startOver, topPage } from '@/platform/pages'

test('a form that was sent cannot be sent again while another toast shows', () => {
  const page = { render: () => null }
  definePages({
    routes: { form: { load: () => Promise.resolve({ default: page }) } },
    tabs: [],
    loading: page,
    broken: page
  })
  startOver('/form')
  toastSuccess()
  toast('网络不给力，请检测网络设置！')
  expect(shownToast.value).toMatchObject({ text: '网络不给力，请检测网络设置！', blocked: topPage.value })
})
