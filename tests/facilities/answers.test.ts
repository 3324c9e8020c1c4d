/*
 * Checks how the answers to a maintenance check become findings, and how findings become a line of
 * text about faults.
 */
import { expect, test } from 'vitest'
import { findingsOf } from '@/areas/facilities/maintenance/answers'
import { describeFaults } from '@/shared/maintenance/maintenance'

const item = (itemId: string, showState: boolean, showData: boolean) => ({
  itemId,
  itemName: itemId,
  seq: 1,
  showState,
  showData
})
/**
 * One item for each combination of the two flags. The heading can't be answered, so it neither
 * holds up the result nor appears in it.
 */
const items = [item('heading', false, false), item('mark', true, false), item('value', false, true), item('either', true, true)]

test('a check is complete once every item that can be answered is', () => {
  // 'either' has no answer yet, so there is no result at all rather than a partial one.
  expect(findingsOf(items, { mark: { result: 'ABNORMAL' }, value: { content: '30' } })).toBeUndefined()
  expect(findingsOf(items, { mark: { result: 'ABNORMAL' }, value: { content: '30' }, either: { content: '41' } })).toEqual([
    { ...items[1], result: 'ABNORMAL' },
    { ...items[2], result: 'NORMAL', content: '30' },
    { ...items[3], result: 'NORMAL', content: '41' }
  ])
  // With nothing to answer the check doesn't count as complete, hence undefined and not an empty
  // list.
  expect(findingsOf([], {})).toBeUndefined()
  expect(findingsOf(items.slice(0, 1), {})).toBeUndefined()
})

test('a report names what was amiss', () => {
  const found = (itemName: string, result: 'NORMAL' | 'ABNORMAL', content?: string) => ({
    itemName,
    result,
    content,
    seq: 1,
    resultComment: result === 'NORMAL' ? '正常' : '异常'
  })
  // Normal findings are left out. The brackets hold the content if there is some, as with 3, and
  // otherwise the comment on the result.
  expect(describeFaults([found('画面', 'ABNORMAL'), found('支架', 'NORMAL'), found('天数', 'ABNORMAL', '3')])).toBe(
    '画面(异常),天数(3)'
  )
})
