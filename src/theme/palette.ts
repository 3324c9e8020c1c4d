/** The parts of a chart, and dots: neighbours differ clearly in this order. */
const palette = ['#0bc6ad', '#3370ff', '#ff8a1f', '#7a5af8', '#f5564a', '#0ea5e9', '#ffc53d', '#eb5fa8', '#9ccc3c', '#64748b']

/** In a ring the last part lies beside the first, whose colour therefore doesn't come again. */
export const colourAt = (index: number) => palette[index && 1 + ((index - 1) % (palette.length - 1))]!

/** A colour that stays somebody's own. The later ones are too light for the letter that stands on it. */
export const colourOf = (name: string) =>
  palette[[...name].reduce((total, letter) => (total * 21 + letter.charCodeAt(0)) % 103, 0) % 6]!

/** What the theme says, for canvases, which don't know its names. */
export const themeValue = (name: `--${string}`) => getComputedStyle(document.documentElement).getPropertyValue(name)
