import { computed, shallowRef, toValue, watch, type MaybeRefOrGetter, type Ref } from 'vue'
import { useEventListener } from '@vueuse/core'
import { onPageShow, usePageElement, usePageNote } from '@/platform/pages'
import { storedRef } from '@/platform/storage'
import { dayText, timeText } from './dates'
import { toast } from './feedback'
import { provideFillIn } from './fillIn'
import { dropForgottenFiles, useDraftFiles } from './keptFiles'
import { useKeepQuestion, type KeepOptions } from './leaving'
import type { MakerOf, PathWith, Takes } from './operations'
import { usePage } from './page'
import { makeRecord, readAhead, type MakingOptions, type RecordDoubt, type RecordList } from './records'
import { personalStoredRef, userId } from './session'

interface Kept<Form> {
  /** When it was begun, which also tells its files from those of others */
  since: number
  /** When its user has last changed it */
  written: number
  values: Partial<Form>
  /** It was sent, and nobody knows whether it has arrived. */
  doubt?: RecordDoubt
}

const hour = 3_600_000
const shift = 12 * hour
const month = 30 * 24 * hour

/** Of all drafts on the phone, whoever wrote them */
const names = storedRef<readonly string[]>('draftNames')

/** What nobody has come back to for 30 days goes, and the files with it that nothing names any more. */
export function dropForgotten() {
  names.value = names.value?.filter((name) => {
    const everybodys = storedRef<Record<string, Kept<object> | undefined>>(name)
    const recent = Object.entries(everybodys.value ?? {}).filter(([, draft]) => draft && Date.now() - draft.written < month)
    everybodys.value = recent.length ? Object.fromEntries(recent) : undefined
    return recent.length > 0
  })
  void dropForgottenFiles()
}

function addName(name: string) {
  if (!names.value?.includes(name)) names.value = [...(names.value ?? []), name]
}

/** What a dialog asks for in words stays under this name, for its user, until it is emptied: once it was sent. */
export function draftText(name: string): Ref<string> {
  const kept = personalStoredRef<Kept<{ text: string }> | undefined>(name, undefined)
  return computed({
    get: () => kept.value?.values.text ?? '',
    set(text) {
      kept.value = text ? { since: Date.now(), written: Date.now(), values: { text } } : undefined
      if (text) addName(name)
    }
  })
}

function wordsOf({ since, doubt }: Kept<object>) {
  const begun = new Date(since)
  return `${dayText(begun).slice(5)} ${timeText(begun).slice(0, 5)}${doubt ? '可能已提交' : '未提交'}的内容`
}

interface DraftOptions<List, Row> extends Pick<KeepOptions, 'question'> {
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
  const owner = userId.value
  const draftOf = (name: string) => personalStoredRef<Kept<Form> | undefined>(name, undefined)

  /** After a restart the address says what the form was opened for, and not what the user has chosen since. */
  const chosen = usePageNote(toValue(name))
  const keptAs = shallowRef(chosen.value && draftOf(chosen.value).value ? chosen.value : toValue(name))
  const kept = computed({
    get: () => draftOf(keptAs.value).value,
    set: (draft) => (draftOf(keptAs.value).value = draft)
  })
  const doubt = computed({
    get: () => kept.value?.doubt,
    set(inDoubt) {
      // What becomes of it may turn out after its page has gone, when the draft says something else by now.
      if (kept.value?.doubt && inDoubt) kept.value = { ...kept.value, doubt: inDoubt }
      else keep(inDoubt)
    }
  })

  /** When the user began, and the form as it was then: what it had filled in by itself isn't worth keeping. */
  let since = Date.now()
  let blank: string | undefined
  const blankForm = () => JSON.parse(blank ?? '{}') as Form
  const isChanged = () => blank !== undefined && JSON.stringify(toValue(form)) !== blank
  const isWorthKeeping = () => doubt.value !== undefined || isChanged()
  const dropFiles = useDraftFiles(() => `${since}`)

  function keep(inDoubt?: RecordDoubt) {
    const isWorthIt = inDoubt !== undefined || isChanged()
    kept.value = isWorthIt ? { since, written: Date.now(), values: { ...toValue(form) }, doubt: inDoubt } : undefined
    if (isWorthIt) addName(keptAs.value)
  }

  function forget() {
    kept.value = undefined
    blank = undefined
    dropFiles()
  }

  /** Each touch counts as the beginning until something has been changed. */
  function touch({ type }: Event) {
    if (toValue(form) && !isWorthKeeping()) {
      since = Date.now()
      blank = JSON.stringify(toValue(form))
    }
    // Not with each key: the query may depend on what is typed.
    if (list && type === 'pointerdown') readAhead(list)
  }
  useEventListener(usePageElement(), ['pointerdown', 'keydown', 'input'], touch, { capture: true })

  function restore() {
    const fields = toValue(form)
    const draft = kept.value
    if (!fields || !draft) return
    blank ??= JSON.stringify(fields)
    since = draft.since
    Object.assign(fields, draft.values)
    if (isOutdated()) void review()
    else if (!quiet) toast(draft.doubt ? '上次可能已提交，再次提交会先核对' : `已恢复${wordsOf(draft)}`)
  }

  /** When the user last confirmed a draft from an earlier shift */
  let confirmed = 0
  const isOutdated = () =>
    afterShift !== undefined && isWorthKeeping() && [since, confirmed].every((time) => Math.abs(Date.now() - time) > shift)

  async function review() {
    const fields = toValue(form)
    const draft = kept.value
    if (!fields || !draft) return
    confirmed = Date.now()
    const question = { content: `这是${wordsOf(draft)}，是否继续？`, confirmText: '继续', cancelText: '重新填写' }
    if (afterShift === 'asks' && (await confirm(question)) !== false) return
    // JSON leaves out what was undefined: so each field of the form is reset by name.
    const blanks = blankForm()
    for (const field of Object.keys(fields) as (keyof Form)[]) fields[field] = blanks[field]
    forget()
    if (afterShift === 'goes') toast(`${wordsOf(draft)}已过时，请重新填写`)
  }
  onPageShow(() => isOutdated() && void review())

  /** Whether the other draft already contains whatever the user has filled in, as when that is only the subject of both. */
  function standsIn({ values }: Kept<Form>) {
    const blanks = blankForm()
    const isSame = (one: unknown, another: unknown) => JSON.stringify(one) === JSON.stringify(another)
    const fields = Object.entries(toValue(form) ?? {}) as [keyof Form, unknown][]
    return fields.every(([field, value]) => isSame(value, blanks[field]) || isSame(value, values[field]))
  }

  /** The form is about something else from now on. What was written goes along, unless a draft waits there. */
  function follow(name: string) {
    const isNameless = keptAs.value.endsWith('.') && !name.endsWith('.')
    const waiting = draftOf(name).value
    // A draft without a subject isn't overwritten by the one that waits under the chosen subject: both stay.
    if (isNameless && waiting && !standsIn(waiting)) return keep(doubt.value)
    const inDoubt = doubt.value
    if (isNameless || !waiting) kept.value = undefined
    keptAs.value = chosen.value = name
    if (waiting) restore()
    else keep(inDoubt)
  }

  watch(
    [() => toValue(name), () => toValue(form)],
    ([named, fields], [before, fieldsBefore]) => {
      if (!fieldsBefore) restore()
      else if (named !== before && named !== keptAs.value) return follow(named)
      if (fields) keep(doubt.value)
    },
    { immediate: true, deep: true }
  )

  /** Fills in what the user hasn't asked for, as where they are. By itself that isn't worth keeping, either. */
  function fillIn(fill: () => void) {
    const wasChanged = isChanged()
    fill()
    if (blank !== undefined && !wasChanged) blank = JSON.stringify(toValue(form))
  }
  provideFillIn(fillIn)

  /**
   * Sends what the form says, and forgets the draft once the back end has it. A record that is there already, as its id
   * in the request tells, is changed; a new one is made once. Answers nothing where the user has been told why not.
   */
  async function send<P extends MakerOf<List>>(path: P, request: Takes<P>, options?: MakingOptions<Takes<P>, Row>) {
    // Somebody else may have signed in while the page waited for something.
    if (userId.value !== owner) return undefined
    const reply = await makeRecord(path, request, list!, doubt, options)
    if (reply) forget()
    return reply
  }

  const askToKeep = () => (doubt.value ? '可能已提交成功。是否把内容留在手机上，稍后核对？' : toValue(question))
  if (!quiet) useKeepQuestion({ isWorthKeeping, forget, question: askToKeep })
  return { forget, fillIn, send }
}
