/*
 * Pins down how dates, times and numbers are written, with the clock set wherever the result
 * depends on today.
 */
import { expect, test, vi } from 'vitest'
import { dateWords, getDate, getDayList, getTime, momentWords, recentText } from '@/core/dates'
import { formatNumber } from '@/core/numbers'
import { hasText } from '@/core/text'

test('days and times have two digits where they need them', () => {
  // Months count from 0 here, so 2 is March.
  vi.setSystemTime(new Date(2024, 2, 5, 9, 5, 3))
  expect([getDate(), getDate(true), getTime()]).toEqual(['2024-03-05', '2024-03', '09:05:03'])
  expect(['2024-03-05', '2024-03'].map(dateWords)).toEqual(['2024年3月5日', '2024年3月'])
})

test('moments have no seconds, and no more of a date than tells them apart', () => {
  vi.setSystemTime(new Date(2024, 2, 5, 9, 5, 3))
  expect(['2024-03-05 08:28:11', '2024-03-05', '共3项'].map(momentWords)).toEqual(['2024-03-05 08:28', '2024-03-05', '共3项'])
  // Seen from 5 March 2024: today leaves only the time, this year drops the year, an earlier year
  // keeps the whole date, and a missing moment gives an empty text.
  const moments = ['2024-03-05 08:28:11', '2024-03-04 08:28', '2023-12-31 08:28:11', '2024-01-02', undefined]
  expect(moments.map(recentText)).toEqual(['08:28', '03-04 08:28', '2023-12-31 08:28', '01-02', ''])
})

test('days are listed from the first to the last', () => {
  // 2024 is a leap year, so 29 February belongs in between.
  expect(getDayList('2024-02-27', '2024-03-01')).toEqual(['2024-02-27', '2024-02-28', '2024-02-29', '2024-03-01'])
  expect(getDayList('2024-03-01', '2024-03-01')).toEqual(['2024-03-01'])
  expect(getDayList('2024-03-01', '2024-02-27')).toEqual([])
})

test('white space alone is no text, and a long number is never cut', () => {
  expect(['', '  ', '\u3000', ' a '].map(hasText)).toEqual([false, false, false, true])
  // Five is the least number of digits: 123 is filled up with zeros, 123456 keeps all six.
  expect([formatNumber(123, 5), formatNumber(123456, 5)].map((digits) => digits.join(' '))).toEqual([
    '0 0 1 2 3',
    '1 2 3 4 5 6'
  ])
})
