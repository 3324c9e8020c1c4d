import type { MapPoint } from '@/core/points'

/** What follows the part already drawn, or nothing when the line has taken another course */
export function continuation(drawn: readonly { lat: number; lng: number }[], points: readonly MapPoint[]) {
  const goesOn =
    points.length >= drawn.length &&
    drawn.every(({ lat, lng }, index) => points[index]?.latitude === lat && points[index].longitude === lng)
  return goesOn ? points.slice(drawn.length) : undefined
}

export interface Spot {
  x: number
  y: number
}

/**
 * Arrow tips every `spacing` along a line, counted from its start so that they stay where they are while it grows.
 * Each points away from where the line was a `reach` before, which smooths the jitter of recorded positions.
 */
export function arrowsAlong(line: readonly Spot[], spacing: number, reach: number): (Spot & { angle: number })[] {
  const arrows: (Spot & { angle: number })[] = []
  let tail: Spot | undefined
  let way = 0
  let next = spacing - reach
  for (let index = 1; index < line.length; index++) {
    const from = line[index - 1] as Spot
    const to = line[index] as Spot
    const length = Math.hypot(to.x - from.x, to.y - from.y)
    while (length > 0 && way + length >= next) {
      const part = (next - way) / length
      const spot = { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part }
      if (tail) {
        arrows.push({ ...spot, angle: Math.atan2(spot.y - tail.y, spot.x - tail.x) })
        tail = undefined
        next += spacing - reach
      } else {
        tail = spot
        next += reach
      }
    }
    way += length
  }
  return arrows
}
