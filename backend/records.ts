import { randomBytes } from 'node:crypto'
import { readDate, weekdayText } from '../src/core/dates.ts'
import type { DayOf } from '../src/core/paging'
import { Refusal } from './handlers.ts'

/** Says nothing but which record it is. */
export const randomId = () => randomBytes(16).toString('hex')

/** Set while seeds are made */
let lastLaid: number | undefined

/** Seeds are numbered within their kind, so that a reset gives them the same ids. */
export const newId = () => (lastLaid === undefined ? randomId() : String((lastLaid += 1)))

/** What people call a record by, as GZ20261001007. */
export const numberAt = (prefix: string, time: string, id: string) =>
  prefix + time.slice(0, 10).replaceAll('-', '') + id.slice(-3).toUpperCase().padStart(3, '0')

const seeds: (() => void)[] = []

/** An array of seeds, which a reset makes anew. The array itself stays, so that handlers can hold on to it. */
export function records<Row>(seed: () => Row[]): Row[] {
  const rows: Row[] = []
  const lay = () => {
    lastLaid = 0
    rows.splice(0, rows.length, ...seed())
    lastLaid = undefined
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

/** Refuses a name that another record has. */
export function allowName(rows: readonly { id: string; name: string }[], { id, name }: { id?: string | null; name: string }) {
  const known = rows.find((row) => row.name === name.trim())
  if (known && known.id !== id) throw new Refusal('该名称已存在')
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
