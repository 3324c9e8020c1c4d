/*
 * Checks the day maps of a duty period, which hold a flag for each date, and the two ways to pick
 * days from them: by rule and by typed day numbers. Both ways are tried on one map of March 2024.
 */
import { expect, test } from 'vitest'
import { daysNumbered, daysUnder, fitDays, readMonthDays } from '@/shared/duty/dutyDays'

const march = fitDays({}, '2024-03-01', '2024-03-31')

test('a longer period keeps what was made of its days, a shorter one drops those outside', () => {
  const known = { '2024-02-29': false, '2024-03-01': false, '2024-03-02': true }
  // The day that was not known before, the 3rd, comes in as true.
  expect(fitDays(known, '2024-03-01', '2024-03-03')).toEqual({ '2024-03-01': false, '2024-03-02': true, '2024-03-03': true })
  expect(fitDays(known, '2024-02-29', '2024-02-29')).toEqual({ '2024-02-29': false })
})

test('rules concern weekdays from Sunday on, odd and even days', () => {
  // March 2024 begins on a Friday, so its first Sunday is the 3rd.
  expect(daysUnder(0, march).map((day) => Number(day.slice(8)))).toEqual([3, 10, 17, 24, 31])
  expect(daysUnder(6, march)[0]).toBe('2024-03-02')
  // Of 31 days 16 are odd and 15 even, so rule 7 picks the odd ones and 8 the even.
  expect(daysUnder(7, march)).toHaveLength(16)
  expect(daysUnder(8, march)).toHaveLength(15)
})

test('days of the month are read as they are typed', () => {
  expect(readMonthDays('1,,15')).toEqual([1, 15])
  expect(readMonthDays('1，15')).toEqual([1, 15])
  expect(readMonthDays('')).toEqual([])
  // One bad piece refuses the whole text with undefined, while an empty text is a valid list of
  // none.
  for (const refused of ['1, 15', '0', '01', 'a', '1.5']) expect(readMonthDays(refused)).toBeUndefined()
  expect(daysNumbered([1, 15, 40], march)).toEqual(['2024-03-01', '2024-03-15'])
})
