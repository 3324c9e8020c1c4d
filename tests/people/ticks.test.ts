/*
 * Tests how useTicks keeps a choice of items, one by one and in groups, with several allowed or
 * just one. Items are compared by id, not by identity.
 */
import { expect, test } from 'vitest'
import { useTicks } from '@/components/ticks/useTicks'

const [a, b, c, elsewhere] = ['a', 'b', 'c', 'elsewhere'].map((id) => ({ id })) as [Item, Item, Item, Item]
type Item = { id: string }

const idsOf = ({ ticked }: { ticked: readonly Item[] }) => ticked.map(({ id }) => id).join(' ')

test('a group is ticked when all that it holds is, and ticks nobody twice', () => {
  const ticks = useTicks([elsewhere, { id: 'b' }])
  // An empty group holds nothing and must not look ticked.
  expect(ticks.hasAll([])).toBe(false)
  // b is ticked already and a comes twice, yet each id ends up there once.
  ticks.toggleAll([a, b, c, { id: 'a' }])
  expect(idsOf(ticks)).toBe('elsewhere a b c')
  ticks.toggle(b)
  expect(ticks.hasAll([a, b, c])).toBe(false)
  ticks.toggle(b)
  expect(ticks.hasAll([a, b, c])).toBe(true)
  ticks.toggleAll([a, b, c])
  expect(idsOf(ticks)).toBe('elsewhere')
})

test('a single choice is replaced, and no group takes its place', () => {
  const ticks = useTicks([a], true)
  ticks.toggle(b)
  // Tapping the same one again keeps it.
  ticks.toggle(b)
  ticks.toggleAll([a, c])
  expect(idsOf(ticks)).toBe('b')
})
