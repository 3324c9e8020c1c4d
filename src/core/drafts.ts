import { toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { useEventListener } from '@vueuse/core'
import { onBackPress, usePageElement } from '@/platform/pages'
import { dayText, timeText } from './dates'
import { toast } from './feedback'
import { useDraftFiles } from './keptFiles'
import { usePage } from './page'
import { personalStoredRef } from './session'

interface Unsent {
  isWorthKeeping: () => boolean
  /** Answers once it is given up. */
  forget: () => unknown
  question?: string
}

/** Leaving keeps what was done, unless the user chooses to give it up. */
export function useKeepQuestion({ isWorthKeeping, forget, question = '是否保留未提交的内容？' }: Unsent) {
  const { confirm, back } = usePage()

  async function leave() {
    const keep = await confirm({ content: question, confirmText: '保留', cancelText: '不保留' })
    if (keep === undefined) return
    if (!keep) await forget()
    back()
  }

  onBackPress(() => {
    if (!isWorthKeeping()) return false
    void leave()
    return true
  })
}

interface Kept<Form> {
  /** When it was begun, which also tells it from others */
  since: number
  values: Partial<Form>
}

const momentText = (time: number) => `${dayText(new Date(time))} ${timeText(new Date(time))}`

/**
 * Keeps on the phone what the user fills in, for them alone, until the page forgets it: after it was sent. The name says
 * what it is the draft of, as one area to be checked; it may change while the user writes. Whoever leaves is asked whether
 * it stays, and finds it again in the form, which may take its time to load.
 */
export function useDraft<Form extends object>(
  name: MaybeRefOrGetter<string>,
  form: MaybeRefOrGetter<Form | undefined>,
  { question }: Pick<Unsent, 'question'> = {}
) {
  let kept: Ref<Kept<Form> | undefined>
  let since: number
  let untouched: string
  let touched: boolean
  const dropFiles = useDraftFiles(() => `${since}`)

  const isWorthKeeping = () => touched && JSON.stringify(toValue(form)) !== untouched

  function keep() {
    const values = toValue(form)
    kept.value = values && isWorthKeeping() ? { since, values: { ...values } } : undefined
  }

  function forget() {
    touched = false
    kept.value = undefined
    dropFiles()
  }

  function restore(fields: Form | undefined) {
    untouched = JSON.stringify(fields)
    since = kept.value?.since ?? Date.now()
    touched = kept.value !== undefined
    if (!fields || !kept.value) return
    Object.assign(fields, kept.value.values)
    toast(`已恢复${momentText(since).slice(5, 16)}未提交的内容`)
  }

  watch(
    [() => toValue(name), () => toValue(form)],
    ([name, fields], [, before]) => {
      const next = personalStoredRef<Kept<Form> | undefined>(name, undefined)
      // Where another one waits already, that is gone on with, and this one stays where it was.
      const moves = fields !== undefined && fields === before && !next.value
      if (moves) kept.value = undefined
      kept = next
      if (moves) keep()
      else restore(fields)
    },
    { immediate: true, flush: 'sync' }
  )
  watch(() => toValue(form), keep, { deep: true })

  /** What rows show by themselves before the user does anything isn't worth keeping. */
  function touch() {
    if (!touched) untouched = JSON.stringify(toValue(form))
    touched = true
  }
  useEventListener(usePageElement(), ['pointerdown', 'keydown', 'input'], touch, { capture: true })

  /** Fills in what the user hasn't asked for, as where they are. By itself that isn't worth keeping, either. */
  function fillIn(fill: () => void) {
    const isWorthIt = isWorthKeeping()
    fill()
    if (!isWorthIt) untouched = JSON.stringify(toValue(form))
  }

  /** For `lookUp`: what was saved before this was begun is another record, even if it says the same. */
  const isOlderThan = (moment = '') => moment !== '' && moment >= momentText(since).slice(0, moment.length)

  useKeepQuestion({ isWorthKeeping, forget, question })
  return { forget, fillIn, isOlderThan }
}

/** Asks once before the user leaves the page with something that isn't saved. */
export function useLeaveQuestion(isUnsaved: () => boolean, question = '还没有提交，确定离开吗？') {
  const { confirm, back } = usePage()

  onBackPress(() => {
    if (!isUnsaved()) return false
    void confirm(question).then((agreed) => agreed && back())
    return true
  })
}
