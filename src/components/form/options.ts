import { computed, type Ref } from 'vue'
import { usePreset } from './usePreset'

export type OptionValue = string | number
/** An entry to choose, as lists of the back end write it: with `text` and `value`, or with `name` and `id`. */
export type Option = { text: string; value: OptionValue } | { name: string; id: OptionValue }

export const optionText = (option: Option) => ('text' in option ? option.text : option.name)
export const optionValue = (option: Option) => ('value' in option ? option.value : option.id)

/** The entry that the model holds the value of. With `preset` that is the first until another is chosen. */
export function useOption<Value>(model: Ref<Value>, options: () => readonly Option[], preset: () => boolean) {
  const chosen = computed(() => options().find((option) => optionValue(option) === model.value))
  usePreset(model, () => {
    const [first] = options()
    return preset() && first ? (optionValue(first) as Value) : undefined
  })
  return chosen
}
