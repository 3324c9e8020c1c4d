/*
 * Checks which points of a growing line still have to be drawn, where arrows fall along it, and
 * that a frame asked for before the map was removed throws nothing. `arrowsAlong` hands back
 * `way`, the distance covered, so that a piece drawn later can go on from there.
 */
import { map, polyline } from 'leaflet'
import { describe, expect, it, vi } from 'vitest'
import { arrowsAlong, continuation } from '@/components/map/lines'
import { PathCanvas } from '@/components/map/PathCanvas'
import type { MapPoint } from '@/core/points'

const [one, two, three, four] = [1, 2, 3, 4].map((latitude): MapPoint => ({ latitude, longitude: 118 })) as [
  MapPoint,
  MapPoint,
  MapPoint,
  MapPoint
]

describe('what a line still has to draw', () => {
  it.each([
    ['the points added at the end', [one, two], [one, two, three, four], [three, four]],
    ['all of a new line', [], [one, two], [one, two]],
    ['nothing when nothing was added', [one, two], [one, two], []],
    ['the line anew when it starts over', [one, two, three], [one], undefined],
    ['the line anew when it has taken another course', [one, two], [one, four, three], undefined]
  ])('%s', (_name, before, points, rest) => {
    // `undefined` and an empty list differ: the first means that what was drawn no longer fits,
    // the second that it is complete.
    expect(continuation(before, points)).toEqual(rest)
  })
})

describe('arrows along a line', () => {
  // The second and third point are the same, which makes a piece without length or direction. The
  // whole line is 30 + 0 + 70 + 130 = 230 long.
  const line = [
    { x: 0, y: 0 },
    { x: 30, y: 0 },
    { x: 30, y: 0 },
    { x: 100, y: 0 },
    { x: 100, y: 130 }
  ]

  it('stand at even distances and follow the course', () => {
    const { arrows, way } = arrowsAlong(line, 50, 10)
    expect(arrows.map(({ x, y }) => [x, y])).toEqual([
      [50, 0],
      [100, 0],
      [100, 50],
      [100, 100]
    ])
    // The arrow at distance 100 stands right on the corner and still points along the piece that
    // ends there.
    expect(arrows.map(({ angle }) => angle)).toEqual([0, 0, Math.PI / 2, Math.PI / 2])
    expect(way).toBe(230)
  })

  it.each([1, 3, 4])('stay where they are when the line is drawn in two pieces, the first with %i points', (length) => {
    const first = arrowsAlong(line.slice(0, length), 50, 10)
    // Both pieces hold the point where they meet. After three points `way` is 30, so the next
    // arrow comes 20 further on; after four it is 100, and the arrow there must not be drawn
    // twice.
    const second = arrowsAlong(line.slice(length - 1), 50, 10, first.way)
    expect([...first.arrows, ...second.arrows]).toEqual(arrowsAlong(line, 50, 10).arrows)
  })
})

it('breaks nothing that a line was to be drawn when its map went', async () => {
  const context = new Proxy({}, { get: () => () => {} })
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue(context as never)
  const ground = map(document.createElement('div')).setView([30.148, 118.17], 18)
  const line = polyline([[30.148, 118.17]], { renderer: new PathCanvas() }).addTo(ground)
  ground.fire('moveend')
  line.redraw()
  ground.remove()
  // The run fails by what a frame throws.
  await new Promise((drawn) => requestAnimationFrame(drawn))
})
