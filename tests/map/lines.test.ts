/*
 * Checks the two calculations behind a line on the map: which points are still to be drawn, and
 * where arrows stand along it. The cases are fed in as plain numbers, and no map is opened.
 */
import { describe, expect, it } from 'vitest'
import { arrowsAlong, continuation } from '@/components/map/lines'
import type { MapPoint } from '@/core/points'

const walk = (...latitudes: number[]): MapPoint[] => latitudes.map((latitude) => ({ latitude, longitude: 118 }))
const drawn = (...latitudes: number[]) => latitudes.map((lat) => ({ lat, lng: 118 }))

describe('what a line still has to draw', () => {
  it.each([
    ['the points added at the end', drawn(1, 2), walk(1, 2, 3, 4), walk(3, 4)],
    ['all of a new line', [], walk(1, 2), walk(1, 2)],
    ['nothing when nothing was added', drawn(1, 2), walk(1, 2), []],
    ['the line anew when it starts over', drawn(1, 2, 3), walk(1), undefined],
    ['the line anew when an earlier point has moved', drawn(1, 2), walk(1, 5, 3), undefined]
  ])('%s', (_name, before, points, rest) => {
    expect(continuation(before, points)).toEqual(rest)
  })
})

describe('arrows along a line', () => {
  // The course is 30 + 0 + 70 + 130 = 230 long, so a spacing of 50 gives arrows at 50, 100, 150
  // and 200. The repeated point adds no length and must not disturb the angles. The arrow at 100
  // falls on the corner and keeps the angle of the stretch that ends there.
  const line = [{ x: 0, y: 0 }, { x: 30, y: 0 }, { x: 30, y: 0 }, { x: 100, y: 0 }, { x: 100, y: 130 }]

  it('stand at even distances and follow the course', () => {
    const arrows = arrowsAlong(line, 50, 10)
    expect(arrows.map(({ x, y }) => [x, y])).toEqual([[50, 0], [100, 0], [100, 50], [100, 100]])
    expect(arrows.map(({ angle }) => angle)).toEqual([0, 0, Math.PI / 2, Math.PI / 2])
  })

  it('stay where they are while the line grows', () => {
    const grown = arrowsAlong([...line, { x: 300, y: 130 }], 50, 10)
    expect(grown.slice(0, 4)).toEqual(arrowsAlong(line, 50, 10))
  })
})
