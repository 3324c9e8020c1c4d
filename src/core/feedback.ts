import { computed, ref } from 'vue'
import { showDialog, showToast, type ToastPosition } from 'vant'
import successPicture from '@/theme/pictures/success.svg'
import { closePages, topPage } from '@/platform/pages'

const second = 1000

export function toast(text: string, icon = 'none', position: 'title' | 'bottom' = 'title') {
  const where: ToastPosition = position === 'bottom' ? 'bottom' : 'middle'
  showToast({ message: text, icon: icon === 'none' ? undefined : icon, duration: 2 * second, position: where })
}

/** Runs the step later, unless the user has left the page by then. */
export function laterOnThisPage(step: () => void, delay = 2 * second) {
  const page = topPage.value
  setTimeout(() => topPage.value === page && step(), delay)
}

export function mySetTimeout(delay?: number) {
  laterOnThisPage(closePages, delay)
}

export function toastSuccess(text = '提交成功', duration = 2 * second, delay = 2 * second, goBack = true) {
  showToast({ message: text, icon: successPicture, duration, forbidClick: true })
  if (goBack) mySetTimeout(delay)
}

export interface Question {
  title?: string
  content?: string
  showCancel?: boolean
  cancelText?: string
  confirmText?: string
}

/** Asks the user and answers whether they agreed. */
export async function confirm(question: string | Question): Promise<boolean> {
  const { title = '提示', content, showCancel = true, cancelText = '取消', confirmText = '确认' } =
    typeof question === 'string' ? { content: question } : question
  try {
    await showDialog({
      title,
      message: content,
      showCancelButton: showCancel,
      cancelButtonText: cancelText,
      confirmButtonText: confirmText
    })
    return true
  } catch {
    return false
  }
}

const masks = ref<string[]>([])

/** Text of the mask that covers the app, while anything masked is under way. */
export const maskText = computed(() => masks.value.at(-1))

/** Covers the app until the work has ended, whatever its outcome. */
export async function masked<Result>(work: Promise<Result>, text = '加载中'): Promise<Result> {
  masks.value.push(text)
  try {
    return await work
  } finally {
    masks.value.splice(masks.value.indexOf(text), 1)
  }
}
