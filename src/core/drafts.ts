import { computed, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { useEventListener } from '@vueuse/core'
import { onBackPress, usePageElement, usePageNote } from '@/platform/pages'
import { storedRef } from '@/platform/storage'
import { dayText, timeText } from './dates'
import { toast } from './feedback'
import { useDraftFiles } from './keptFiles'
import type { MakerOf, PathWith, Takes } from './operations'
import { usePage } from './page'
import { makeRecord, readAhead, type Doubt, type MakingOptions, type RecordList } from './records'
import { personalStoredRef } from './session'

interface Unsent {
  isWorthKeeping: () => boolean
  /** Answers once it is given up. */
  forget: () => unknown
  question?: MaybeRefOrGetter<string | undefined>
}

/** Leaving keeps what was done, unless the user chooses to give it up. */
export function useKeepQuestion({ isWorthKeeping, forget, question }: Unsent) {
  const { confirm, back } = usePage()

  async function leave() {
    const content = toValue(question) ?? '是否保留未提交的内容？'
    const keep = await confirm({ content, confirmText: '保留', cancelText: '不保留' })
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
  /** It was sent, and nobody knows whether it has arrived. */
  doubt?: Doubt
}

const hour = 3_600_000
const shift = 12 * hour

/** When drafts were written last, by their names. Those that nobody has come back to for 30 days go. */
const written = storedRef<Record<string, number>>('drafts')
const isTooOld = ([, time]: [string, number]) => Date.now() - time > 30 * 24 * hour
const all = Object.entries(written.value ?? {})
for (const [name] of all.filter(isTooOld)) storedRef(name).value = undefined
written.value = Object.fromEntries(all.filter((draft) => !isTooOld(draft)))

const momentText = (time: number) => `${dayText(new Date(time))} ${timeText(new Date(time))}`.slice(5, 16)

interface DraftOptions<List, Row> extends Pick<Unsent, 'question'> {
  /** A few words that simply stay, as what is begun in a chat does: nobody is asked or told about them. */
  quiet?: boolean
  /** Where the user finds what `send` makes of it */
  list?: RecordList<List, Row>
  /**
   * What proves something at a moment says nothing once the shift is over in which it was written: then it goes, or the
   * user is asked about it, as about counts.
   */
  afterShift?: 'goes' | 'asks'
}

/**
 * Keeps on the phone what the user fills in, for them alone, until it was sent: by `send`, or by the page, which forgets
 * it then. The name says what it is the draft of, as one area to be checked; it may change while the user writes, and ends
 * with a dot while that is still to be chosen. Whoever leaves is asked whether it stays, and finds it again in the form,
 * which may take its time to load.
 */
export function useDraft<Form extends object, List extends PathWith<'GET'> = never, Row extends object = never>(
  name: MaybeRefOrGetter<string>,
  form: MaybeRefOrGetter<Form | undefined>,
  { question, quiet = false, list, afterShift }: DraftOptions<List, Row> = {}
) {
  const { confirm } = usePage()
  let kept: Ref<Kept<Form> | undefined>
  let keptAs: string
  let since: number
  let untouched: string
  let touched: boolean
  let isFilling = false
  const dropFiles = useDraftFiles(() => `${since}`)

  const isWorthKeeping = () =>
    touched && (kept.value?.doubt !== undefined || JSON.stringify(toValue(form)) !== untouched)

  function keep() {
    const values = toValue(form)
    kept.value = values && isWorthKeeping() ? { since, values: { ...values }, doubt: kept.value?.doubt } : undefined
    written.value = { ...written.value, [keptAs]: Date.now() }
  }

  function forget() {
    touched = false
    kept.value = undefined
    dropFiles()
  }

  /** One value after the other the form would seem to be about something else. */
  function fill(fields: Form, values: Partial<Form>) {
    isFilling = true
    Object.assign(fields, values)
    isFilling = false
  }

  async function restore(fields: Form | undefined) {
    untouched = JSON.stringify(fields)
    since = kept.value?.since ?? Date.now()
    touched = kept.value !== undefined
    if (!fields || !kept.value) return
    const { values, doubt } = kept.value
    const what = `${momentText(since)}${doubt ? '的' : '未提交的'}内容`
    const isOver = Math.abs(Date.now() - since) > shift
    if (isOver && afterShift === 'goes') {
      forget()
      return toast(`${what}已过时，请重新填写`)
    }
    const blank = JSON.parse(untouched) as Form
    fill(fields, values)
    const note = doubt ? '，可能已经提交' : ''
    if (!isOver || !afterShift) return quiet ? undefined : toast(`已恢复${what}${note}`)
    const content = `这是${what}${note}，是否继续？`
    if ((await confirm({ content, confirmText: '继续', cancelText: '重新填写' })) !== false) return
    // What was missing before isn't among the blanks.
    fill(fields, Object.fromEntries(Object.keys(values).map((field) => [field, blank[field as keyof Form]])) as Partial<Form>)
    forget()
  }

  /** Whether the other draft has all that the user has filled in, as what both are about. */
  function standsIn(other: Partial<Form>) {
    const blank = JSON.parse(untouched) as Form
    const isSame = (one: unknown, another: unknown) => JSON.stringify(one) === JSON.stringify(another)
    const fields = Object.entries(toValue(form) ?? {}) as [keyof Form, unknown][]
    return fields.every(([field, value]) => isSame(value, blank[field]) || isSame(value, other[field]))
  }

  const draftOf = (name: string) => personalStoredRef<Kept<Form> | undefined>(name, undefined)
  const lastKeptAs = usePageNote(toValue(name))

  watch(
    [() => toValue(name), () => toValue(form)],
    ([named, fields], [, before]) => {
      if (isFilling) return
      // After a restart the address says what the form was opened for, and not what the user has chosen since.
      const chosen = before ? undefined : lastKeptAs.value
      const name = chosen && draftOf(chosen).value ? chosen : named
      const next = draftOf(name)
      const isOpen = fields !== undefined && fields === before
      if (isOpen && name === keptAs) return
      const isNameless = isOpen && keptAs.endsWith('.')
      // What was written before its subject was chosen isn't given up for what already waits there: both stay.
      if (isNameless && next.value && !standsIn(next.value.values)) return
      const own = kept?.value
      const moves = isOpen && !next.value
      if (moves || isNameless) kept.value = undefined
      kept = next
      keptAs = lastKeptAs.value = name
      if (!moves) return void restore(fields)
      kept.value = own
      keep()
    },
    { immediate: true, flush: 'sync' }
  )
  watch(() => toValue(form), keep, { deep: true })

  /** What rows show by themselves before the user does anything isn't worth keeping. */
  function touch({ type }: Event) {
    if (!touched) {
      untouched = JSON.stringify(toValue(form))
      since = Date.now()
    }
    touched = true
    // With each letter it would be asked for something else.
    if (list && type === 'pointerdown') readAhead(list)
  }
  useEventListener(usePageElement(), ['pointerdown', 'keydown', 'input'], touch, { capture: true })

  /** Fills in what the user hasn't asked for, as where they are. By itself that isn't worth keeping, either. */
  function fillIn(fill: () => void) {
    const isWorthIt = isWorthKeeping()
    fill()
    if (!isWorthIt) untouched = JSON.stringify(toValue(form))
  }

  const doubt = computed({
    get: () => kept.value?.doubt,
    set(doubt) {
      const values = toValue(form)
      kept.value = values && { since, values: { ...values }, doubt }
    }
  })

  /**
   * Sends what the form says, and forgets the draft once the back end has it. A record that is there already, as its id
   * in the request tells, is changed; a new one is made once. Answers nothing where the user has been told why not.
   */
  async function send<P extends MakerOf<List>>(path: P, request: Takes<P>, options?: MakingOptions<Takes<P>, Row>) {
    const reply = await makeRecord(path, request, list!, doubt, options)
    if (reply) forget()
    return reply
  }

  const askToKeep = () => (doubt.value ? '刚才的内容可能已经提交成功，是否保留？' : toValue(question))
  if (!quiet) useKeepQuestion({ isWorthKeeping, forget, question: askToKeep })
  return { forget, fillIn, send }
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
