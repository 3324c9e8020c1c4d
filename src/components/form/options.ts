import { computed, type Ref } from 'vue'
import type { Answer } from '@/core/answer'
import { usePreset } from './usePreset'

/** An entry to choose, as lists of the back end write it: with `text` and `value`, or with `name` and `id`. */
export type Option = { text?: string; value?: string | number } | { name?: string; id: string | number }

/** One list writes a value as a number where another writes it as text: here it is text. One without can't be chosen. */
export const readOptions = (options: readonly Option[] = []) =>
  options
    .map((option) => ('id' in option ? { text: option.name, value: option.id } : option))
    .flatMap(({ text = '', value }) => (value === undefined ? [] : [{ text, value: `${value}` }]))

/** The entry with a value, which a record may write as a number, too. */
export const optionOf = (options: readonly Option[] | undefined, value: unknown) =>
  readOptions(options).find((option) => option.value === String(value))

/** With an entry in front that stands for all of them, whether or not the back end has one. Its value is empty. */
export const withAll = (options: readonly Option[], text: string): readonly Option[] => [
  { text, value: '' },
  ...readOptions(options).filter(({ value }) => value)
]

/** The entries, and the one that the model holds the value of. With `preset` that is the first until another is chosen. */
export function useOptions<Value>(model: Ref<Value>, options: () => readonly Option[] | undefined, preset: () => boolean) {
  const entries = computed(() => readOptions(options()))
  const chosen = computed(() => optionOf(entries.value, model.value))
  usePreset(model, () => {
    const [first] = entries.value
    return preset() && first ? (first.value as Value) : undefined
  })
  return { entries, chosen }
}

/** What a record holds of a list */
interface Stored {
  id?: string
  name?: string
}

/** What a record holds stays on offer in its form, also when nobody else can choose it any more. */
export const withStored = (options: readonly Option[] = [], { id, name }: Stored): readonly Option[] =>
  id && name && !optionOf(options, id) ? [...options, { id, name }] : options

/** The same for a picker, which asks again for a list that hasn't arrived. */
export function choicesOf(list: Answer<readonly Option[]>, stored: Stored): Answer<readonly Option[]> {
  const offered = withStored(list.answer, stored)
  return { ...list, answer: offered.length ? offered : list.answer }
}
