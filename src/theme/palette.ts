/** Tells people, dots and the parts of a chart apart. They go well with each other in this order. */
export const palette = ['#0bc6ad', '#3370ff', '#ff8a1f', '#7a5af8', '#f5564a', '#0ea5e9'] as const

export const colourAt = (index: number) => palette[index % palette.length]!

/** A colour that stays somebody's own. */
export const colourOf = (name: string) =>
  colourAt([...name].reduce((total, letter) => (total * 21 + letter.charCodeAt(0)) % 103, 0))
