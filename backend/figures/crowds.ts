import { formatRatio } from '../../src/core/numbers.ts'
import { getDayList, readDate } from '../../src/core/dates.ts'
import { rangeOf, stepPeriod, type PeriodType } from '../../src/core/periods.ts'
import { chance } from '../chance.ts'
import { inDays } from '../moments.ts'

/** Whatever is counted day by day, and how many there usually are. */
export interface Crowd {
  name: string
  usual: number
}

const numberOf = (text: string) => [...text].reduce((number, letter) => (number * 31 + letter.charCodeAt(0)) % 9973, 7)
export const sumOf = (counts: readonly number[]) => counts.reduce((sum, count) => sum + count, 0)

/** The same each time it is asked for, and more at weekends. */
function countOn({ name, usual }: Crowd, day: string): number {
  const date = readDate(day)
  const most = date.getDay() % 6 ? 1 : 1.5
  return Math.round(usual * most * (0.7 + 0.6 * chance(numberOf(name), date.getTime() / 86_400_000)))
}

export const countIn = (crowd: Crowd, days: readonly string[]) => sumOf(days.map((day) => countOn(crowd, day)))

/** Splits a total into so many parts, the first of them mostly the largest. Together they are the total. */
export function divide(total: number, parts: readonly string[]): number[] {
  const weights = parts.map((part, place) => 1 / (place + 1.5) + chance(numberOf(part), total) / 4)
  const counts = weights.map((weight) => Math.floor((total * weight) / sumOf(weights)))
  return counts.map((count, place) => (place ? count : count + total - sumOf(counts)))
}

/** The same with a row for each part, and the share that it has. */
export const rowsOf = (total: number, parts: readonly string[]) =>
  divide(total, parts).map((count, place) => ({ name: parts[place]!, count, share: formatRatio(count, total) }))

/** The days of a period as far as they have come, and as many of the one before. */
export interface Span {
  type: PeriodType
  days: string[]
  before: string[]
}

export function spanOf(type: PeriodType, time: string): Span {
  const { startTime, endTime } = rangeOf(type, `${time}-01-01`.slice(0, 10))
  const today = inDays(0)
  const days = getDayList(startTime, endTime < today ? endTime : today)
  const before = rangeOf(type, stepPeriod(type, startTime, -1))
  return { type, days, before: getDayList(before.startTime, before.endTime).slice(0, days.length) }
}

/** By how many per cent there are more than in the period before. */
export function growthOf(crowds: readonly Crowd[], { days, before }: Pick<Span, 'days' | 'before'>): number {
  const [now, then] = [days, before].map((some) => sumOf(crowds.map((crowd) => countIn(crowd, some))))
  return then ? Math.round((now! / then - 1) * 1000) / 10 : 0
}

export const comparedTo = (growth: number) => ({
  percent: `${Math.abs(growth)}%`,
  compared: growth < 0 ? 'down' : 'up'
})
export const trendOf = (growth: number) => ({ ratio: `${Math.abs(growth)}%`, upOrDown: growth < 0 ? 'DOWN' : 'UP' })

export const hours = ['8', '9', '10', '11', '12', '13', '14', '15', '16', '17']
export const slots = hours.map((hour) => `${hour}:00-${Number(hour) + 1}:00`)

/** A day hour by hour, a month day by day, a year month by month. */
export function courseOf(crowd: Crowd, { type, days }: Span): { steps: string[]; counts: number[] } {
  if (type === 'day') return { steps: hours.map((hour) => `${hour}:00`), counts: divide(countIn(crowd, days), hours) }
  const stepOf = (day: string) => (type === 'year' ? day.slice(0, 7) : day.slice(5))
  const steps = [...new Set(days.map(stepOf))]
  return {
    steps,
    counts: steps.map((step) =>
      countIn(
        crowd,
        days.filter((day) => stepOf(day) === step)
      )
    )
  }
}

export const lastDays = (count: number, day = inDays(0)) => {
  const end = readDate(day)
  end.setDate(end.getDate() - count + 1)
  return getDayList(`${end.getFullYear()}-${end.getMonth() + 1}-${end.getDate()}`, day)
}
