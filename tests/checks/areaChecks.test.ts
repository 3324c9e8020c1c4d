/*
 * Checks how the items of a check and the answers to them become the list that is sent, with one
 * item for each combination of shown state and shown data.
 */
import { expect, test } from 'vitest'
import { logItemsOf } from '@/areas/checks/areaChecks/logItems'

const item = (id: string, showState: boolean, showData: boolean) => ({ id, name: id, seq: 1, showState, showData })

test('each item is sent with what was found of it', () => {
  const items = [
    item('mark', true, false),
    item('both', true, true),
    item('open', true, false),
    item('value', false, true),
    item('heading', false, false)
  ]
  const answers = { mark: { result: 'ABNORMAL', content: 'typed nowhere' }, both: { result: 'NORMAL', content: '41' } } as const
  // Content is sent only where the item shows data, so the first loses its text. An unanswered
  // item stays without a result only if it has a state to choose, and the others count as
  // qualified.
  expect(logItemsOf(items, answers).map(({ result, count }) => [result, count])).toEqual([
    ['UNQUALIFIED', undefined],
    ['QUALIFIED', '41'],
    [undefined, undefined],
    ['QUALIFIED', undefined],
    ['QUALIFIED', undefined]
  ])
})
