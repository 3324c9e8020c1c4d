import { expect, test } from 'vitest'
import { shownToast, toast, toastSuccess } from '@/core/feedback'

test('a form that was sent cannot be sent again while another toast shows', () => {
  toastSuccess()
  toast('网络不给力，请检测网络设置！')
  expect(shownToast.value).toMatchObject({ text: '网络不给力，请检测网络设置！', blocking: true })
})
