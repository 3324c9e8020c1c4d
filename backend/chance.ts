/** A number from 0 up to 1 that looks like chance and is always the same for the same seeds. */
export function chance(...seeds: number[]): number {
  const value = Math.sin(seeds.reduce((sum, seed) => sum * 31.7 + seed * 12.9, 1)) * 43758.5453
  return value - Math.floor(value)
}

/** One of the choices, by the same kind of chance. */
export const oneOf = <Choice>(choices: readonly Choice[], ...seeds: number[]): Choice =>
  choices[Math.floor(chance(...seeds) * choices.length)]!
