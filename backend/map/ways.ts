/*
 * Walks along a line of ground points in even steps and returns the positions passed, backwards
 * where from is greater than to.
 */
import type { MapPoint } from '../../src/core/points'
import { chance } from '../chance.ts'
import { toPosition, type GroundPoint } from './places.ts'

/** Points along a road, `metres` apart, from one share of its length to another. Somebody who walks there strays a little. */
export function along(
  road: readonly GroundPoint[],
  [from, to]: [from: number, to: number],
  metres: number,
  stray = 0
): MapPoint[] {
  const lengths = road.slice(1).map((point, index) => Math.hypot(point[0] - road[index]![0], point[1] - road[index]![1]))
  const whole = lengths.reduce((sum, length) => sum + length, 0)
  // Rounding makes the gaps only roughly metres wide: half of a 1000 metre road at 150 gives 3
  // steps and 4 points.
  const steps = Math.round((Math.abs(to - from) * whole) / metres)
  const aside = (step: number, salt: number) => (chance(step, salt) - 0.5) * 2 * stray
  return Array.from({ length: steps + 1 }, (_, step) => {
    let rest = (from + ((to - from) * step) / steps) * whole
    let index = 0
    // Stopping at the last segment keeps index + 1 inside the road, even if rounding leaves rest a
    // little too long.
    while (index < lengths.length - 1 && rest > lengths[index]!) rest -= lengths[index++]!
    const [start, end] = [road[index]!, road[index + 1]!]
    const share = rest / lengths[index]!
    return toPosition([
      start[0] + (end[0] - start[0]) * share + aside(step, 1),
      start[1] + (end[1] - start[1]) * share + aside(step, 2)
    ])
  })
}
