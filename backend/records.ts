import { readDate, weekdayText } from '../src/core/dates.ts'
import type { DayOf } from '../src/core/paging'

const seeds: (() => void)[] = []

/** Records that a reset lays anew. The array itself stays, so that handlers can hold on to it. */
export function records<Row>(seed: () => Row[]): Row[] {
  const rows = seed()
  seeds.push(() => rows.splice(0, rows.length, ...seed()))
  return rows
}

export function resetRecords() {
  seeds.forEach((lay) => lay())
}

let lastId = 1000

export const newId = () => String((lastId += 1))

/** One page of the rows, as every paged list answers it. */
export function pageOf<Row>(rows: Row[], { pageNumber, pageSize }: { pageNumber: string; pageSize: string }) {
  const size = Number(pageSize) || 10
  const start = (Math.max(Number(pageNumber), 1) - 1) * size
  return {
    content: rows.slice(start, start + size),
    totalPages: Math.ceil(rows.length / size),
    totalElements: rows.length
  }
}

/** Rows that stand oldest first, day by day as lists bring them that go back in time. */
export function byDay<Row extends { day: string }, Shown>(rows: Row[], show: (row: Row) => Shown): DayOf<Shown>[] {
  const days = new Map<string, DayOf<Shown>>()
  for (const row of rows.toReversed()) {
    const { day: date } = row
    if (!days.has(date)) days.set(date, { date, week: weekdayText(readDate(date)), children: [] })
    days.get(date)!.children.push(show(row))
  }
  return [...days.values()]
}

/** A moment of a day around today, `days` from now: dayAt(-1, '08:30') is yesterday morning. */
export function dayAt(days: number, time = '00:00'): Date {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map(Number)
  const date = new Date()
  date.setDate(date.getDate() + days)
  date.setHours(hours, minutes, seconds, 0)
  return date
}

/** A number from 0 up to 1 that looks like chance and is always the same for the same seeds. */
export function chance(...seeds: number[]): number {
  const value = Math.sin(seeds.reduce((sum, seed) => sum * 31.7 + seed * 12.9, 1)) * 43758.5453
  return value - Math.floor(value)
}
