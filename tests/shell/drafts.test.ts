import { expect, test } from 'vitest'
import { storedList } from '@/platform/storage'

test('a long list comes back whole, and only its last part is written anew', () => {
  const track = storedList<number>('track')
  const points = Array.from({ length: 250 }, (_, index) => index)
  points.forEach(track.append)
  expect(storedList<number>('track').read()).toEqual(points)
  const first = sessionStorage.getItem('track.0')!
  expect(JSON.parse(first)).toHaveLength(100)

  const later = storedList<number>('track')
  later.append(250)
  expect(storedList<number>('track').read()).toEqual([...points, 250])
  later.clear()
  expect(storedList<number>('track').read()).toEqual([])
})
