import { expect, test, vi } from 'vitest'
import { beginDay, dayIn } from '@/core/dates'
import { formatCount, formatRatio, sumOf } from '@/core/numbers'
import { rangeOf, stepPeriod, type PeriodType } from '@/core/periods'
import { usePeriod } from '@/shared/figures/choices'

test.each<[type: PeriodType, day: string, startTime: string, endTime: string]>([
  ['day', '2024-05-15', '2024-05-15', '2024-05-15'],
  ['week', '2024-05-15', '2024-05-13', '2024-05-19'],
  ['week', '2024-05-19', '2024-05-13', '2024-05-19'],
  ['week', '2025-01-01', '2024-12-30', '2025-01-05'],
  ['month', '2024-02-10', '2024-02-01', '2024-02-29'],
  ['year', '2023-06-30', '2023-01-01', '2023-12-31']
])('the %s around %s', (type, day, startTime, endTime) => {
  expect(rangeOf(type, day)).toEqual({ startTime, endTime })
})

test.each<[type: PeriodType, day: string, steps: number, next: string]>([
  ['day', '2024-03-01', -1, '2024-02-29'],
  ['week', '2024-12-30', 1, '2025-01-06'],
  ['month', '2024-01-31', -1, '2023-12-01'],
  ['month', '2024-01-31', 1, '2024-02-01'],
  ['year', '2024-02-29', 1, '2025-01-01']
])('a step of a %s from %s', (type, day, steps, next) => {
  expect(stepPeriod(type, day, steps)).toBe(next)
})

test('the present period stays the present one after midnight, unless it was given', () => {
  vi.useFakeTimers({ now: new Date('2027-01-02T12:00') })
  const [present, given] = [usePeriod(), usePeriod(undefined, 'day', { day: '2027-01-02' })]
  present.step(-1)
  expect(present.time).toBe('2027-01-01')
  present.step(1)
  vi.setSystemTime(new Date('2027-01-03T00:00'))
  beginDay()
  expect([present.time, given.time]).toEqual(['2027-01-03', '2027-01-02'])
})

test('another month has the same day, or its last', () => {
  expect(['2024-02', '2024-03'].map((month) => dayIn(month, '2024-01-31'))).toEqual(['2024-02-29', '2024-03-31'])
})

test('shares are whole or have two decimals, and of nothing they are none', () => {
  const shares = [
    [1, 4],
    [1, 3],
    [1, 8],
    [11, 20],
    ['2', '4'],
    [0, 0],
    [undefined, undefined],
    [3, 0]
  ] as const
  expect(shares.map(([part, whole]) => formatRatio(part, whole))).toEqual([
    '25%',
    '33.33%',
    '12.50%',
    '55%',
    '50%',
    '0%',
    '0%',
    '0%'
  ])
})

test('figures that are written as text count as others do, and words stay', () => {
  const figures = [12846, '12846', '-1234.5', '0', '3.5万', '2024-03', '007', '', undefined]
  const shown = ['12,846', '12,846', '-1,234.5', '0', '3.5万', '2024-03', '007', '', undefined]
  expect(figures.map(formatCount)).toEqual(shown)
  expect([sumOf(['8', 3, undefined, '0.5']), sumOf([]), formatRatio('1', '4')]).toEqual([11.5, 0, '25%'])
})
