/*
 * Checks two helpers by tables of input and expected output: one words a change against the period
 * before, the other masks all but the ends of a text.
 */
import { expect, test } from 'vitest'
import { changeSince } from '@/shared/figures/changes'
import { hideMiddle } from '@/areas/figures/skiField/masks'

// A sign in the value decides the direction; without one the flag does, so 3.1% that falls becomes
// -3.1%. Zero and words get no direction.
test.each([
  ['day', '8.2%', false, { since: '较昨日', text: '+8.2%', way: 'up' }],
  ['month', '3.1%', true, { since: '较上月', text: '-3.1%', way: 'down' }],
  ['year', '-12.5%', undefined, { since: '较上一年', text: '-12.5%', way: 'down' }],
  ['day', 2, undefined, { since: '较昨日', text: '+2%', way: 'up' }],
  ['day', '-2.5', undefined, { since: '较昨日', text: '-2.5%', way: 'down' }],
  ['day', '+2', undefined, { since: '较昨日', text: '+2', way: 'up' }],
  ['day', '0%', true, { since: '较昨日', text: '0%' }],
  ['day', '持平', undefined, { since: '较昨日', text: '持平' }],
  ['day', '', true, { since: '较昨日', text: '' }],
  ['day', undefined, undefined, { since: '较昨日', text: '' }]
] as const)('since the %s before, %s that falls: %s', (type, change, falls, shown) => {
  expect(changeSince(type, change, falls)).toEqual(shown)
})

// At least half stays hidden even if more was asked for: 6 and 2 would bare all of 33010619, so
// only 2 and 2 remain.
test.each([
  ['13812345678', 3, 0, '138********'],
  ['330106199001011234', 6, 2, '330106**********34'],
  ['+8613812345678', 3, 0, '+86***********'],
  ['33010619', 6, 2, '33****19'],
  ['1234', 3, 0, '12**'],
  ['7', 3, 0, '*'],
  [undefined, 3, 0, '']
])('of %s little is shown', (text, start, end, shown) => {
  expect(hideMiddle(text, start, end)).toBe(shown)
})
