/** An entry to choose, as lists of the back end write it: with `text` and `value`, or with `name` and `id`. */
export type Option = { text: string; value: OptionValue } | { name: string; id: OptionValue }
export type OptionValue = string | number

export const optionText = (option: Option) => ('text' in option ? option.text : option.name)
export const optionValue = (option: Option) => ('value' in option ? option.value : option.id)
