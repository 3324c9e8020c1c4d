/*
 * Checks two rules of place and time without a browser: how a punch is judged against its shift,
 * and whether a point lies within an outline.
 */
import { expect, test } from 'vitest'
import { judge } from '../../backend/duty/clockIn.ts'
import { fences, places } from '../../backend/map/places.ts'
import { isWithin } from '../../src/core/points.ts'

const shift = { name: '早班', start: '08:30', end: '16:30' }
const at = (hours: number, minutes: number) => hours * 60 + minutes

// The shift runs from 08:30 to 16:30. One minute late is already BELATE, and four hours off at
// either end is ABSENTEEISM. Minutes run on past midnight: 24:10 is 1450 and still belongs to this
// shift.
test.each([
  ['IN', at(8, 30), 'SUCCESS'],
  ['IN', at(8, 31), 'BELATE'],
  ['IN', at(12, 30), 'ABSENTEEISM'],
  ['OUT', at(16, 30), 'SUCCESS'],
  ['OUT', at(24, 10), 'SUCCESS'],
  ['OUT', at(16, 29), 'EARLYOUT'],
  ['OUT', at(12, 30), 'ABSENTEEISM']
] as const)('a punch %s at minute %i is %s', (clockInType, minute, verdict) => {
  expect(judge(clockInType, shift, minute)).toBe(verdict)
})

test('a fence holds what lies inside its outline, not what lies beside a dent in it', () => {
  expect(isWithin(places.visitorCentre, fences.visitorCentre.points)).toBe(true)
  expect(isWithin(places.northCarPark, fences.visitorCentre.points)).toBe(false)
  const corner = (longitude: number, latitude: number) => ({ longitude, latitude })
  // The dent reaches down to (2, 1). At height 3 its left side is at about 0.67, so 0.5 lies
  // inside and 2 in the gap.
  const dented = [corner(0, 0), corner(4, 0), corner(4, 4), corner(2, 1), corner(0, 4)]
  expect(isWithin(corner(2, 3), dented)).toBe(false)
  expect(isWithin(corner(0.5, 3), dented)).toBe(true)
})
