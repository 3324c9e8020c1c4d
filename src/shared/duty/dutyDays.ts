import { getDayList, readDate } from '../../core/dates.ts'
import type { DutyDays } from './schedules'

/** What turns many days at once into days of work or of rest: each weekday from Sunday on, odd days and even days. */
export const ruleNames = [
  '周末上班',
  '周一上班',
  '周二上班',
  '周三上班',
  '周四上班',
  '周五上班',
  '周六上班',
  '单日上班',
  '双日上班'
] as const

const dayOfMonth = (day: string) => Number(day.slice(8))

function concerns(rule: number, day: string): boolean {
  return rule < 7 ? readDate(day).getDay() === rule : dayOfMonth(day) % 2 === 8 - rule
}

/** The days that a rule turns on or off. */
export const daysUnder = (rule: number, days: DutyDays) => Object.keys(days).filter((day) => concerns(rule, day))

/** The days of a period: those known so far as they were, the others as days of work. */
export function fitDays(days: DutyDays, startDay: string, endDay: string): DutyDays {
  return Object.fromEntries(getDayList(startDay, endDay).map((day) => [day, days[day] ?? true]))
}

/** Reads days of the month as they are typed, 1,15,20, also on a Chinese keyboard. Nothing where one of them can't be meant. */
export function readMonthDays(text: string): number[] | undefined {
  const numbers = text.split(/[,，]/).filter(Boolean)
  return numbers.every((number) => /^[1-9]\d*$/.test(number)) ? numbers.map(Number) : undefined
}

/** The days that have one of these numbers in their month. */
export const daysNumbered = (numbers: number[], days: DutyDays) =>
  Object.keys(days).filter((day) => numbers.includes(dayOfMonth(day)))
