import { shallowRef, type Component, type Ref } from 'vue'
import { openLayer, topPage } from '@/platform/pages'
import successPicture from '@/theme/pictures/success.svg'

const second = 1000

interface ToastLook {
  text: string
  picture?: string
  /** The page that can't be tapped while the toast shows */
  blocked?: typeof topPage.value
}

/** The one toast there is; a new one takes its place. */
export const shownToast = shallowRef<ToastLook>()

function showToast(look: ToastLook, duration: number) {
  // A form that was sent and waits to close stays out of reach, whatever else is told meanwhile.
  const shown = { blocked: shownToast.value?.blocked, ...look }
  shownToast.value = shown
  setTimeout(() => shownToast.value === shown && (shownToast.value = undefined), duration)
}

/** In milliseconds, for texts that take longer to read than toasts stay */
const readingTime = 120

export function toast(text: string, icon?: 'success') {
  const duration = Math.max(2 * second, text.length * readingTime)
  showToast({ text, picture: icon && successPicture }, duration)
}

let silent = false

/** Asks for something whose failure the page itself shows. */
export function quietly<Reply>(ask: () => Reply): Reply {
  silent = true
  try {
    return ask()
  } finally {
    silent = false
  }
}

/** Tells something later, unless the user has left the page by then. */
export function toastOnThisPage() {
  const page = topPage.value
  const wanted = !silent
  return (text: string) => void (wanted && topPage.value === page && toast(text))
}

/** Blocks the page meanwhile, so that nothing is sent twice. */
export function toastSuccess(text = '提交成功', duration = 2 * second) {
  showToast({ text, picture: successPicture, blocked: topPage.value }, duration)
}

export interface Question {
  title?: string
  content?: string
  /** Address of a picture above the content. */
  picture?: string
  showCancel?: boolean
  cancelText?: string
  confirmText?: string
  /** What is confirmed turns someone down or takes something away. */
  grave?: boolean
}

export interface TextQuestion extends Question {
  placeholder?: string
  /** What the user is told who has typed nothing, where a text is needed. */
  required?: string
  /** Sends the text. While that fails, which is when it answers nothing, the dialog stays with what was typed. */
  send?: (text: string) => Promise<unknown>
  /** Holds what is typed, where that is to outlive the dialog. */
  text?: Ref<string>
}

let dialogs: { question: Component; choice: Component }

/** Registers the dialog components, which belong to a higher layer. */
export function defineDialogs(components: typeof dialogs) {
  dialogs = components
}

const usual: Question = { title: '提示', confirmText: '确认' }

/** Asks the user and answers whether they agreed; nothing when they just went back, or the page has gone. */
export async function confirm(question: string | Question): Promise<boolean | undefined> {
  const asked = typeof question === 'string' ? { content: question } : question
  const answer = await openLayer<string | false>(dialogs.question, { question: { ...usual, ...asked } })
  return answer === undefined ? undefined : answer !== false
}

/** Asks the user for a text and answers it, or nothing when they thought better of it. */
export async function askText(question: TextQuestion): Promise<string | undefined> {
  const look = { question: { ...usual, ...question }, asksText: true }
  const answer = await openLayer<string | false>(dialogs.question, look)
  return answer === false ? undefined : answer
}

/** Lets the user choose one of a few things to do and answers it, or nothing. */
export function askChoice<Choice extends string>(choices: readonly Choice[]): Promise<Choice | undefined> {
  return openLayer(dialogs.choice, { choices })
}
