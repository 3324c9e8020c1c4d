import { expect, test, vi } from 'vitest'
import { shownToast, toast, closeWithSuccess } from '@/core/feedback'

test('a form that was sent cannot be sent again while another toast shows', () => {
  closeWithSuccess()
  toast('网络不给力，请检测网络设置！')
  expect(shownToast.value).toMatchObject({ text: '网络不给力，请检测网络设置！', blocking: true })
})

test('nor once the toast would have gone, while its page is yet to close', () => {
  vi.useFakeTimers()
  closeWithSuccess('添加成功')
  vi.advanceTimersByTime(1900)
  expect(shownToast.value?.blocking).toBe(true)
  vi.useRealTimers()
})
