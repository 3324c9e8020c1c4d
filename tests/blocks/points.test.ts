/*
 * Checks the helpers that turn coordinates from records and texts into points, and that measure
 * with those points. The cases compare whole values, so undefined stands for a record without a
 * usable position.
 */
import { expect, test } from 'vitest'
import { getDistance, getLength, isWithin, pointOf, readPoints, writePoints, type Place } from '@/core/points'

const at = (longitude: number, latitude: number) => ({ longitude, latitude })

test.each<[Place | undefined, object | undefined]>([
  [{ latitude: '30.1', longitude: '118.2' }, at(118.2, 30.1)],
  [{ latitude: 30.1 }, undefined],
  [{ latitude: 0, longitude: 0 }, undefined],
  [{ latitude: '', longitude: 'null' }, undefined],
  [undefined, undefined]
])('the position of the record %o is %o', (record, position) => {
  expect(pointOf(record)).toEqual(position)
})

test('lines and outlines are read from one text or from a text for each point, and written as they came', () => {
  const line = [at(118.1, 30.1), at(118.25, 30.25)]
  expect(readPoints('118.1,30.1,118.25,30.25')).toEqual(line)
  expect(readPoints(['118.1,30.1', '118.25,30.25'])).toEqual(line)
  // The fifth number has no latitude to go with it and is dropped.
  expect(readPoints('118.1,30.1,118.25,30.25,118.3')).toEqual(line)
  expect(writePoints(line)).toBe('118.1,30.1,118.25,30.25')
  expect([readPoints(''), readPoints(), writePoints([])]).toEqual([[], [], ''])
})

// Results are in metres, rounded to a tenth. At latitude 30 a step of 0.0001 degrees east is about
// 11.13 × cos 30° = 9.6, while the same step north is 11.1.
test.each([
  [at(120.0001, 30), 9.6],
  [at(120.000104, 30), 10],
  [at(120, 30.0001), 11.1],
  [at(120, 31), 111_319.5]
])('%o lies %d metres from 120, 30', (place, metres) => {
  expect(getDistance(at(120, 30), place)).toBe(metres)
})

test('a line is as long as its parts', () => {
  expect(getLength([at(120, 30), at(120, 30.0001), at(120, 30)])).toBeCloseTo(22.2)
  expect([getLength([at(120, 30)]), getLength([])]).toEqual([0, 0])
})

test('an outline holds what lies inside it, not what lies beside a dent in it', () => {
  // The dent is the triangle between (4, 4), (2, 1) and (0, 4). Its left edge stands at latitude
  // 3.25 above longitude 0.5, so (0.5, 3) is just inside, while (2, 3) is outside although the
  // corners surround it.
  const dented = [at(0, 0), at(4, 0), at(4, 4), at(2, 1), at(0, 4)]
  expect(isWithin(at(0.5, 3), dented)).toBe(true)
  expect(isWithin(at(2, 3), dented)).toBe(false)
  expect(isWithin(at(5, 1), dented)).toBe(false)
})
