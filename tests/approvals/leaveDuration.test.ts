/*
 * Tables of periods for `leaveDuration`, which returns either a number, in days or hours by its
 * first argument, or the message that refuses the period.
 */
import { expect, test } from 'vitest'
import { leaveDuration } from '@/areas/approvals/leave/leaveDuration'

// Both ends count, so one date alone is 1 day. From 2024-02-28 to 2024-03-01 it is 3, because 2024
// has a 29 February.
test.each([
  ['2024-03-03', '2024-03-03', 1],
  ['2024-03-03', '2024-03-05', 3],
  ['2024-02-28', '2024-03-01', 3],
  ['2023-12-31', '2024-01-01', 2],
  ['2024-03-03', '2024-03-02', '开始时间不得大于结束时间'],
  ['2024-03-03', '2024-02-04', '开始时间不得大于结束时间']
])('days from %s to %s: %s', (start, end, duration) => expect(leaveDuration('DAY', start, end)).toBe(duration))

const tooShort = '请假时长不得小于一小时！'

// Within a day, full hours count. Over several days each whole 24 hours counts 8, and the rest
// counts by the clock where the end lies later than the start. From 08:00 to 23:00 the next day
// makes 8 + 15 = 23; ending at 08:00 after a start at 09:00 adds nothing.
test.each([
  ['within a day', '2024-03-01 09:00', '2024-03-01 17:30', 8],
  ['within a day, uncapped', '2024-03-01 00:00', '2024-03-01 23:59', 23],
  ['one hour', '2024-03-01 09:30', '2024-03-01 10:30', 1],
  ['less than an hour', '2024-03-01 09:00', '2024-03-01 09:40', tooShort],
  ['no time at all', '2024-03-01 09:00', '2024-03-01 09:00', tooShort],
  ['backwards within a day', '2024-03-01 09:01', '2024-03-01 09:00', '结束时间应大于开始时间！'],
  ['backwards over days', '2024-03-02 09:00', '2024-03-01 17:00', '结束时间应大于开始时间！'],
  ['overnight, less than a whole day', '2024-03-01 18:00', '2024-03-02 09:00', tooShort],
  ['a whole day', '2024-03-01 09:00', '2024-03-02 09:00', 8],
  ['a whole day and less than an hour', '2024-03-01 09:00', '2024-03-02 09:59', 8],
  ['a whole day and three hours', '2024-03-01 09:00', '2024-03-02 12:00', 11],
  ['a whole day and fifteen hours', '2024-03-01 08:00', '2024-03-02 23:00', 23],
  ['one whole day and a part that ends earlier', '2024-03-01 09:00', '2024-03-03 08:00', 8],
  ['over the end of a month', '2024-02-28 09:00', '2024-03-01 10:30', 17]
])('hours, %s', (_, start, end, duration) => expect(leaveDuration('HOUR', start, end)).toBe(duration))
