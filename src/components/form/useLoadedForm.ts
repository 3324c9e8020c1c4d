import { reactive } from 'vue'
import { useAnswer } from '@/core/answer'
import { useDraft } from '@/core/drafts'
import type { PathWith } from '@/core/operations'
import { usePage } from '@/core/page'
import type { RecordList } from '@/core/records'
import { masked } from '@/core/waiting'
import BothChanged from './BothChanged.vue'
import { mergeForms, type Clash } from './mergeForms'
import type { Option } from './options'

interface Described {
  title: string
  /** From which the value is chosen */
  options?: readonly Option[]
  /** A longer text, which can take in that of somebody else. */
  joins?: boolean
  /** Says what only a map could show. */
  words?: (value: unknown) => string
}

/** What the fields are called, for whoever is asked about one. */
type Titles<Form> = { readonly [Field in keyof Form]-?: string | Described }

const copy = <Value>(value: Value) => JSON.parse(JSON.stringify(value)) as Value

/**
 * A form that edits what is stored: there is none to fill in, and nothing to save, until that has loaded. `save` reads it
 * anew first and sends what others have changed meanwhile with what the user has changed on top. With the name of a draft
 * it is kept like any other form until then, and sends what is new, which the user finds in the list. `load` gets what the
 * user has written so far, and what was read before.
 */
export function useLoadedForm<Form extends object, List extends PathWith<'GET'> = never, Row extends object = never>(
  load: (own?: Form, before?: Form) => Promise<Form | undefined>,
  draftName?: string,
  list?: RecordList<List, Row>
) {
  const { openLayer } = usePage()
  /** The fields, and what they were when they were read */
  const held = reactive({}) as { fields?: Form; before?: Form }
  const draft = draftName === undefined ? undefined : useDraft(draftName, held, { list })

  function hold(fields: Form, before: Form) {
    held.fields = Object.assign(held.fields ?? {}, fields)
    held.before = copy(before)
  }

  /** What was read before a save says nothing of the form any more. */
  let saves = 0

  const form = useAnswer(
    async () => {
      const turn = saves
      const stored = await load(held.fields, held.before)
      if (turn !== saves) return { data: held.fields }
      if (!stored) return undefined
      const { fields = copy(stored), before = stored } = held
      const known: Form = { ...stored }
      const merged = mergeForms(before, fields, stored, ({ field, mine }) => {
        // Asked about when the form is saved
        known[field] = before[field]
        return mine
      })
      hold(merged, known)
      if (JSON.stringify(merged) === JSON.stringify(stored)) draft?.forget()
      return { data: held.fields }
    },
    { onShow: true }
  )

  const ask = ({ field, mine, theirs }: Clash<Form>, titles: Titles<Form>) => {
    const title: string | Described = titles[field]
    const described = typeof title === 'string' ? { title } : title
    return openLayer<{ value: unknown }>(BothChanged, { ...described, mine, theirs })
  }

  /** Answers what `send` does, and nothing where the record can't be read or the user thinks better of it. */
  async function save<Reply>(titles: Titles<Form>, send: (fields: Form) => Promise<Reply | undefined> | undefined) {
    const { fields, before } = held
    const stored = await masked(load(held.fields, held.before))
    if (!stored || !fields || !before) return undefined

    const clashes: Clash<Form>[] = []
    mergeForms(before, fields, stored, (clash) => clashes.push(clash))
    const choices: unknown[] = []
    for (const clash of clashes) {
      const choice = await ask(clash, titles)
      if (!choice) return undefined
      choices.push(choice.value)
    }
    hold(
      mergeForms(before, fields, stored, () => choices.shift()),
      stored
    )

    const reply = await send(fields)
    if (!reply) return undefined
    saves += 1
    held.before = copy(fields)
    draft?.forget()
    return reply
  }

  /** Whether the user has written something that isn't saved. */
  const isChanged = () => JSON.stringify(held.fields) !== JSON.stringify(held.before)

  /** Takes back what isn't saved. */
  const undo = () => held.before && hold(copy(held.before), held.before)

  /** As that of drafts. */
  const fillIn = (fill: () => void) => (draft ? draft.fillIn(fill) : fill())

  /** Whoever names the list of what is sent names the draft, too. */
  const send = draft?.send as NonNullable<typeof draft>['send']

  return Object.assign(form, { save, send, undo, isChanged, fillIn })
}
