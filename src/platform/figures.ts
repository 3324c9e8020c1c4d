/** A number that is written as text is read, and all else stays: more than 15 digits are a code. */
export const asNumber = <Value>(value: Value) =>
  typeof value === 'string' && /^-?(0|[1-9]\d{0,14})(\.\d+)?$/.test(value) ? Number(value) : value
