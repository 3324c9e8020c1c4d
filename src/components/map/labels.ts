import type { Spot } from './lines'

/** Where a label stands beside its marker. */
export type LabelSide = 'above' | 'right' | 'left' | 'below'

interface Labelled extends Spot {
  id: string | number
  label: string
}

interface Box {
  left: number
  top: number
  right: number
  bottom: number
}

const pin = { width: 28, height: 35 }
const height = 20
const gap = 4

/** About as wide as the label is drawn. */
const widthOf = (label: string) =>
  Math.min(
    [...label].reduce((width, letter) => width + (letter > 'ÿ' ? 11 : 6.5), 12),
    160
  )

function boxesOf({ x, y, label }: Labelled): Record<LabelSide, Box> {
  const width = widthOf(label)
  const at = (left: number, top: number): Box => ({ left, top, right: left + width, bottom: top + height })
  const beside = pin.width / 2 + gap
  return {
    above: at(x - width / 2, y - pin.height - gap - height),
    right: at(x + beside, y - pin.height / 2 - height / 2),
    left: at(x - beside - width, y - pin.height / 2 - height / 2),
    below: at(x - width / 2, y + gap)
  }
}

const covered = (one: Box, other: Box) =>
  Math.max(Math.min(one.right, other.right) - Math.max(one.left, other.left), 0) *
  Math.max(Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top), 0)

/** So much of a marker or another label may be covered, in square px: corners that hardly show. */
const bearable = 40

const cell = 100

/** The cells of the ground that a box touches: only boxes of the same cell can cover each other. */
function cellsOf({ left, top, right, bottom }: Box): string[] {
  const cells: string[] = []
  for (let column = Math.floor(left / cell); column * cell <= right; column += 1) {
    for (let row = Math.floor(top / cell); row * cell <= bottom; row += 1) cells.push(`${column},${row}`)
  }
  return cells
}

/**
 * Puts each label on the side where it covers least of the markers and of the labels already there. One that finds no room
 * has no side: it waits until the user has come nearer.
 */
export function arrangeLabels(markers: readonly Labelled[]): Map<string | number, LabelSide> {
  const taken = new Map<string, Box[]>()
  function take(box: Box) {
    for (const key of cellsOf(box)) {
      const boxes = taken.get(key)
      if (boxes) boxes.push(box)
      else taken.set(key, [box])
    }
  }
  function costOf(box: Box) {
    const neighbours = new Set<Box>()
    for (const key of cellsOf(box)) taken.get(key)?.forEach((other) => neighbours.add(other))
    let cost = 0
    for (const other of neighbours) cost += covered(box, other)
    return cost
  }

  for (const { x, y } of markers) take({ left: x - pin.width / 2, top: y - pin.height, right: x + pin.width / 2, bottom: y })
  const sides = new Map<string | number, LabelSide>()
  for (const marker of markers) {
    const choices = Object.entries(boxesOf(marker)) as [LabelSide, Box][]
    const costs = choices.map(([, box]) => costOf(box))
    const least = Math.min(...costs)
    if (least > bearable) continue
    const [side, box] = choices[costs.indexOf(least)]!
    sides.set(marker.id, side)
    take(box)
  }
  return sides
}
