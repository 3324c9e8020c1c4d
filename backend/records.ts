import { readDate, weekdayText } from '../src/core/dates.ts'
import type { DayOf } from '../src/core/paging'
import { Refusal } from './handlers.ts'

const firstNewId = 10_001
let nextId = firstNewId

/** The records of each kind that are there from the start count from 1, whatever is made later from 10001. */
export const newId = () => String(nextId++)

const seeds: (() => void)[] = []

/** Records that a reset lays anew, under the same ids. The array itself stays, so that handlers can hold on to it. */
export function records<Row>(seed: () => Row[]): Row[] {
  const rows: Row[] = []
  const lay = () => {
    nextId = 1
    rows.splice(0, rows.length, ...seed())
    nextId = firstNewId
  }
  lay()
  seeds.push(lay)
  return rows
}

export function resetRecords() {
  seeds.forEach((lay) => lay())
}

/** The record with this id. Whoever asks for one that isn't there is refused. */
export function found<Row extends { id: string }>(rows: readonly Row[], id: string, otherwise = '记录不存在'): Row {
  const row = rows.find((candidate) => candidate.id === id)
  if (!row) throw new Refusal(otherwise)
  return row
}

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
