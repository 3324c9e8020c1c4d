import { expect, test } from 'vitest'
import { arrangeLabels } from '@/components/map/labels'

const marker = (id: string, x: number, y: number) => ({ id, x, y, label: '北门1号枪机' })

test('a label stands above its marker, and where that is taken beside or below it', () => {
  expect([...arrangeLabels([marker('a', 0, 0), marker('b', 500, 0)]).values()]).toEqual(['above', 'above'])
  // The upper one's pin stands where the lower one's label would.
  expect(arrangeLabels([marker('lower', 0, 30), marker('upper', 0, 0)]).get('lower')).not.toBe('above')
  // Four in one place have a side each, and a fifth has to wait.
  const crowd = ['a', 'b', 'c', 'd', 'e'].map((id) => marker(id, 0, 0))
  const sides = arrangeLabels(crowd)
  expect(new Set(sides.values()).size).toBe(4)
  expect(sides.has('e')).toBe(false)
})
