const widthOf = (letter: string) => (/[.,:]/.test(letter) ? 0.5 : letter === '%' || letter > '\u2e80' ? 1.8 : 1)

/** About how many digits lie side by side in the room of a text, by which CSS can tell what fits: `ch`. */
export const digitsIn = (text: string | number = '') => [...String(text)].reduce((width, letter) => width + widthOf(letter), 0)
