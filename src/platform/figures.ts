const names = /^total|(num|number|count|total|times|score|steps)$/i

/** Whether a field of this name holds a figure, and nothing else. */
export const isFigure = (name: string) => names.test(name) && name !== 'phoneNumber'

/** A number that is written as text is read, and all else stays: more than 15 digits are a code. */
export const asNumber = <Value>(value: Value) =>
  typeof value === 'string' && /^-?(0|[1-9]\d{0,14})(\.\d+)?$/.test(value) ? Number(value) : value
