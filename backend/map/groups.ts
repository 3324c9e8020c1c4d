import { storeText } from '../files.ts'
import { toGround, type Position } from './places.ts'

/** What stands close together, as maps show it: all that lies in the same square of so many metres. */
export function gather<Thing extends Position>(things: readonly Thing[], metres: number): Thing[][] {
  const squares = new Map<string, Thing[]>()
  for (const thing of things) {
    const square = toGround(thing)
      .map((part) => Math.floor(part / metres))
      .join()
    squares.set(square, [...(squares.get(square) ?? []), thing])
  }
  return [...squares.values()]
}

/** A round sign with the number of those who stand there. */
export const groupIcon = (count: number, colour: string) =>
  storeText(
    `group-${colour.slice(1)}-${count}.svg`,
    'image/svg+xml',
    `<svg xmlns="http://www.w3.org/2000/svg" width="38" height="38" viewBox="0 0 38 38"><circle cx="19" cy="19" r="17" fill="${colour}" stroke="#fff" stroke-width="3"/><text x="19" y="24.5" font-family="sans-serif" font-weight="600" font-size="15" fill="#fff" text-anchor="middle">${count}</text></svg>`
  )
