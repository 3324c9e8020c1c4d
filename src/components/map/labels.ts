import type { Spot } from './lines'

/** Where a label stands beside its marker. */
export type LabelSide = 'above' | 'right' | 'left' | 'below'

export interface Labelled extends Spot {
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
  Math.min([...label].reduce((width, letter) => width + (letter > 'ÿ' ? 11 : 6.5), 12), 160)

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

/** Puts every label where it covers least of the markers and of the labels already there. */
export function arrangeLabels(markers: readonly Labelled[]): Map<string | number, LabelSide> {
  const taken: Box[] = markers.map(({ x, y }) => ({
    left: x - pin.width / 2,
    top: y - pin.height,
    right: x + pin.width / 2,
    bottom: y
  }))
  const sides = new Map<string | number, LabelSide>()
  for (const marker of markers) {
    const choices = Object.entries(boxesOf(marker)) as [LabelSide, Box][]
    const costs = choices.map(([, box]) => taken.reduce((sum, other) => sum + covered(box, other), 0))
    const [side, box] = choices[costs.indexOf(Math.min(...costs))]!
    sides.set(marker.id, side)
    taken.push(box)
  }
  return sides
}
