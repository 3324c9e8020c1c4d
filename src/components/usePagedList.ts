import { nextTick, shallowReactive, watch, watchEffect, type WatchSource } from 'vue'
import { quietly } from '@/core/feedback'
import type { PageRequest } from '@/core/paging'
import { unbroken } from '@/core/unbroken'
import { keepUpToDate, type Doubt } from '@/core/upToDate'

export type PageReply<Row> = Promise<{ data?: { content?: Row[]; totalElements?: number } } | undefined>

export interface PagedListOptions {
  pageSize?: number
  /** The search text, the filters …: the list starts anew when one of them changes. */
  follows?: WatchSource[]
  /** Brought up to date each time the page is shown. */
  onShow?: boolean
  /** Loads at once and not when first seen: its tab shows the total. */
  counted?: boolean
}

interface Grouped<Row> {
  /** The rows are groups of so many records. Whether pages count the one or the other, and cut groups in two, is unknown. */
  recordsIn?: (group: Row) => number
}

/** What tells rows apart that have no `id` of their own. */
export interface IdOf<Row> {
  idOf: (row: Row) => PropertyKey
}

type Status = 'waiting' | 'loading' | 'more' | 'noMore' | 'failed'

export interface PagedRows<Row> extends IdOf<Row> {
  readonly rows: readonly Row[]
  /** The rows belong to an earlier question, and go when the new one is answered, or can't be. */
  readonly outdated: boolean
  /** Something was saved since they were read. What they say now is on its way. */
  readonly unsure?: Doubt
  /** They couldn't be brought up to date. */
  readonly failedToRefresh: boolean
  /** How many rows there are in all, when the back end says so. */
  readonly total?: number
  readonly status: Status
  loadNext: () => Promise<void>
  /** Brings the rows around the user up to date, who stays where they are, and the others when the user gets there. */
  refresh: () => Promise<void>
  /** The user has these rows around them, from the first to the last. `PagedList` says so. */
  lookAt: (first: number, last: number) => void
  /** Puts a row that was just made before the others. */
  add: (row: Row) => void
  /** Shows what has become of a row. */
  replace: (row: Row) => void
  /** Takes out rows that no longer belong here. */
  remove: (...gone: Row[]) => Promise<void>
}

/** Rows that come a page at a time. `PagedList` shows them, and asks for the first when it is seen. */
export function usePagedList<Row>(
  load: (page: PageRequest) => PageReply<Row>,
  options: PagedListOptions & IdOf<Row> & Grouped<Row>
): PagedRows<Row>
export function usePagedList<Row extends { id: PropertyKey }>(
  load: (page: PageRequest) => PageReply<Row>,
  options?: PagedListOptions & Partial<IdOf<Row>>
): PagedRows<Row>
export function usePagedList<Row>(
  load: (page: PageRequest) => PageReply<Row>,
  options: PagedListOptions & Partial<IdOf<Row>> & Grouped<Row> = {}
): PagedRows<Row> {
  const { pageSize = 10, follows = [], recordsIn, idOf = (row) => (row as { id: PropertyKey }).id } = options
  const list: { -readonly [Field in keyof PagedRows<Row>]: PagedRows<Row>[Field] } = shallowReactive({
    idOf,
    rows: [],
    outdated: false,
    failedToRefresh: false,
    status: 'waiting',
    loadNext,
    refresh,
    lookAt,
    add,
    replace,
    remove
  })
  /** So many rows stand before these on the back end, as the last answer tells. */
  let before = 0
  /** Pages that were read and agree with each other. */
  const fresh = new Set<number>()
  let around: [first: number, last: number] = [0, 19]
  let question = 0
  let asking = false
  /** The first rows have come, or failed to. */
  let hasBegun = false

  const count = (rows: readonly Row[]) => (recordsIn ? rows.reduce((sum, row) => sum + recordsIn(row), 0) : rows.length)
  /** The page on which a row stands. */
  const pageOf = (index: number) => Math.floor(Math.max(before + count(list.rows.slice(0, index)), 0) / pageSize) + 1

  /**
   * Reads a range of pages as a single larger one: the smallest that covers them, aligned as the back end counts. A newer
   * question overtakes it.
   */
  async function ask(from: number, to: number, isWide = false): Promise<void> {
    let pages = to - from + 1
    while (Math.floor((from - 1) / pages) !== Math.floor((to - 1) / pages)) pages += 1
    const wanted = { pageNumber: Math.ceil(from / pages), pageSize: pages * pageSize }
    const firstPage = (wanted.pageNumber - 1) * pages + 1

    const asked = ++question
    asking = true
    const data = await unbroken(async () => {
      const { data } = (await load(wanted)) ?? {}
      return data && { ...data, content: [...(data.content ?? [])] }
    })
    if (asked !== question) return
    asking = false
    hasBegun = true
    if (list.outdated) list.rows = []
    list.outdated = false
    if (!data) return fail()

    const { content: rows, totalElements } = data
    const start = (firstPage - 1) * pageSize
    const ends = count(rows) < wanted.pageSize
    const indexes = new Map(list.rows.map((row, index) => [idOf(row), index]))
    /** Where the answered rows stood before, as far as they were known */
    const known = rows.map((row) => indexes.get(idOf(row)) ?? -1)
    const first = known.find((index) => index >= 0)
    const last = known.findLastIndex((index) => index >= 0)
    // So much has come or gone that nobody can tell where these belong, unless more of them do.
    if (first === undefined && list.rows.length && !isWide) return quietly(() => ask(1, 2 * to, true))
    const answered = new Set(rows.map(idOf))
    const others = (from: number, to?: number) => list.rows.slice(from, to).filter((row) => !answered.has(idOf(row)))
    const rowsBefore = start ? others(0, Math.min(first!, known[last]!)) : []
    // Those that followed are gone where the answer goes on with others.
    const rowsBehind = ends || last < 0 ? [] : others(known[last]! + rows.length - last)
    const expected = start - before
    const agrees = known.every((index, place) => index === expected + place || expected + place >= list.rows.length)

    if (!agrees) fresh.clear()
    for (let page = firstPage; page < firstPage + pages; page += 1) fresh.add(page)
    before = start - rowsBefore.length
    list.rows = [...rowsBefore, ...rows, ...rowsBehind]
    list.total = totalElements
    list.status = ends ? 'noMore' : 'more'
    list.failedToRefresh = false
    list.unsure = undefined
    // Meanwhile the user may have gone on, and the rows around them stand elsewhere.
    await nextTick()
    lookAt(...around)
  }

  function fail() {
    if (list.unsure) list.unsure = 'failed'
    // Whoever waits for rows reads it in their place.
    if (list.status === 'loading' || (!list.rows.length && list.status !== 'noMore')) list.status = 'failed'
    else list.failedToRefresh = true
  }

  /** From a row to another, or with all before them: groups may go across pages, and new rows may stand before the first. */
  const pagesFrom = (first: number, last: number) => [first > 0 && !recordsIn ? pageOf(first) : 1, pageOf(last)] as const

  function pagesAround() {
    const [first, last] = around.map((index) => Math.min(index, list.rows.length - 1))
    return pagesFrom(first!, last!)
  }

  async function loadNext() {
    list.status = 'loading'
    const { length } = hasBegun ? list.rows : []
    // The last row comes along, which shows whether others have moved. Once they are up to date, the status says what is next.
    if (!asking) await ask(...pagesFrom(Math.min(around[0], length - 1), length))
  }

  async function refresh() {
    if (!hasBegun) return
    fresh.clear()
    await quietly(() => ask(...pagesAround()))
  }

  function lookAt(first: number, last: number) {
    around = [first, last]
    const [from, to] = pagesAround()
    const isFresh = Array.from({ length: to - from + 1 }, (_, index) => from + index).every((page) => fresh.has(page))
    if (!asking && hasBegun && !isFresh) void quietly(() => ask(from, to))
  }

  /** For another question than before. */
  function restart() {
    question += 1
    asking = false
    hasBegun = false
    list.outdated = list.rows.length > 0
    list.total = undefined
    before = 0
    fresh.clear()
    list.failedToRefresh = false
    list.status = 'waiting'
  }

  function add(row: Row) {
    list.rows = [row, ...list.rows]
    if (list.total !== undefined) list.total += 1
  }

  function replace(row: Row) {
    list.rows = list.rows.map((other) => (idOf(other) === idOf(row) ? row : other))
  }

  function remove(...gone: Row[]) {
    const ids = new Set(gone.map(idOf))
    list.rows = list.rows.filter((row) => !ids.has(idOf(row)))
    return quietly(refresh)
  }

  watch(follows, restart)
  keepUpToDate(list, {
    hasFailed: () => list.status === 'failed' || list.failedToRefresh,
    onShow: options.onShow ?? false
  })
  if (options.counted) watchEffect(() => list.status === 'waiting' && void loadNext())

  return list
}

/** The same for rows that come all at once. */
export const useWholeList = <Row extends { id: PropertyKey }>(
  load: () => Promise<{ data?: Row[] } | undefined>,
  options: Omit<PagedListOptions, 'pageSize'> = {}
) =>
  usePagedList<Row>(
    async () => {
      const rows = (await load())?.data
      return rows && { data: { content: rows } }
    },
    { ...options, pageSize: Number.MAX_SAFE_INTEGER }
  )
