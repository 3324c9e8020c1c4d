import { computed, type Ref } from 'vue'
import { usePreset } from './usePreset'

export type OptionValue = string | number
/** An entry to choose, as lists of the back end write it: with `text` and `value`, or with `name` and `id`. */
export type Option = { text?: string; value?: OptionValue } | { name?: string; id: OptionValue }

/** One without a value can't be chosen. */
export const readOptions = (options: readonly Option[] = []) =>
  options
    .map((option) => ('id' in option ? { text: option.name, value: option.id } : option))
    .flatMap(({ text = '', value }) => (value === undefined ? [] : [{ text, value }]))

/** The entries, and the one that the model holds the value of. With `preset` that is the first until another is chosen. */
export function useOptions<Value>(model: Ref<Value>, options: () => readonly Option[] | undefined, preset: () => boolean) {
  const entries = computed(() => readOptions(options()))
  const chosen = computed(() => entries.value.find(({ value }) => value === model.value))
  usePreset(model, () => {
    const [first] = entries.value
    return preset() && first ? (first.value as Value) : undefined
  })
  return { entries, chosen }
}

/** What a record holds stays on offer in its form, also when nobody else can choose it any more. */
export function withStored(options: readonly Option[] = [], stored: { id?: string; name?: string }): readonly Option[] {
  const { id, name } = stored
  return id && name && !readOptions(options).some(({ value }) => value === id) ? [...options, { id, name }] : options
}
