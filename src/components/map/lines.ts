import type { Place } from '@/core/points'

/** What follows the part already drawn, or nothing when the line has taken another course */
export function continuation(drawn: readonly Place[], places: readonly Place[]): readonly Place[] | undefined {
  const goesOn = places.length >= drawn.length && drawn.every((place, index) => places[index] === place)
  return goesOn ? places.slice(drawn.length) : undefined
}

export interface Spot {
  x: number
  y: number
}

export interface Arrow extends Spot {
  angle: number
}

/**
 * Arrow tips every `spacing` along a line, counted from its start so that they stay where they are while it grows, and
 * how far the line has come by its end. Where it goes on from an earlier piece, `way` is how far that had come.
 * Each arrow points away from where the line was a `reach` before, which smooths the jitter of recorded positions.
 */
export function arrowsAlong(line: readonly Spot[], spacing: number, reach: number, way = 0) {
  const arrows: Arrow[] = []
  let tip = (Math.floor(way / spacing) + 1) * spacing
  let tail = way > tip - reach ? line[0] : undefined
  for (let index = 1; index < line.length; index++) {
    const from = line[index - 1] as Spot
    const to = line[index] as Spot
    const length = Math.hypot(to.x - from.x, to.y - from.y)
    while (length > 0 && way + length >= (tail ? tip : tip - reach)) {
      const part = ((tail ? tip : tip - reach) - way) / length
      const spot = { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part }
      if (tail) {
        arrows.push({ ...spot, angle: Math.atan2(spot.y - tail.y, spot.x - tail.x) })
        tail = undefined
        tip += spacing
      } else {
        tail = spot
      }
    }
    way += length
  }
  return { arrows, way }
}
