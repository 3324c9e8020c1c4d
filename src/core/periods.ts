import { dayText, getDayList, readDate } from './dates.ts'

export type PeriodType = 'day' | 'week' | 'month' | 'year'

export interface DayRange {
  startTime: string
  endTime: string
}

/** A day that many periods away. Months and years start at their first, so that none is skipped. */
export function stepPeriod(type: PeriodType, day: string, steps: number): string {
  const date = readDate(day)
  const [year, month] = [date.getFullYear(), date.getMonth()]
  if (type === 'year') return dayText(new Date(year + steps, 0))
  if (type === 'month') return dayText(new Date(year, month + steps))
  return dayText(new Date(year, month, date.getDate() + steps * (type === 'week' ? 7 : 1)))
}

/** The days from Sunday to Saturday around one, as a row of a calendar has them. */
export function calendarRow(day: string): string[] {
  const sunday = stepPeriod('day', day, -readDate(day).getDay())
  return getDayList(sunday, stepPeriod('day', sunday, 6))
}

/** The first and the last day of the period around a day. Weeks run from Monday to Sunday. */
export function rangeOf(type: PeriodType, day: string): DayRange {
  const date = readDate(day)
  const [year, month] = [date.getFullYear(), date.getMonth()]
  const monday = date.getDate() - ((date.getDay() + 6) % 7)
  const ends: Record<PeriodType, [first: Date, last: Date]> = {
    day: [date, date],
    week: [new Date(year, month, monday), new Date(year, month, monday + 6)],
    month: [new Date(year, month), new Date(year, month + 1, 0)],
    year: [new Date(year, 0), new Date(year, 11, 31)]
  }
  const [startTime, endTime] = ends[type].map(dayText)
  return { startTime: startTime!, endTime: endTime! }
}
