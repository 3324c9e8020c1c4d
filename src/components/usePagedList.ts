import { shallowReactive, watch, watchEffect, type WatchSource } from 'vue'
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
  /** The rows are groups of records: only an empty page is the last one, and no short one. */
  grouped?: boolean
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
  /** Begins again with the first page. */
  reload: () => Promise<void>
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
  options: PagedListOptions & IdOf<Row>
): PagedRows<Row>
export function usePagedList<Row extends { id: PropertyKey }>(
  load: (page: PageRequest) => PageReply<Row>,
  options?: PagedListOptions & Partial<IdOf<Row>>
): PagedRows<Row>
export function usePagedList<Row>(
  load: (page: PageRequest) => PageReply<Row>,
  options: PagedListOptions & Partial<IdOf<Row>> = {}
): PagedRows<Row> {
  const { pageSize = 10, follows = [], idOf = (row) => (row as { id: PropertyKey }).id } = options
  const list: { -readonly [Field in keyof PagedRows<Row>]: PagedRows<Row>[Field] } = shallowReactive({
    idOf,
    rows: [],
    outdated: false,
    failedToRefresh: false,
    status: 'waiting',
    loadNext,
    refresh,
    reload,
    lookAt,
    add,
    replace,
    remove
  })
  /** The rows with the page of the list that each was on when it was last read. */
  let read: { row: Row; page: number }[] = []
  let nextPage = 1
  /** Pages that were read since something may have changed. */
  const fresh = new Set<number>()
  let around: [first: number, last: number] = [0, 39]
  let question = 0
  let asking = false
  /** The first rows have come, or failed to. */
  let hasBegun = false

  function show(rows: typeof read) {
    read = rows
    list.rows = rows.map(({ row }) => row)
  }

  /**
   * Reads a range of pages as a single larger one: the smallest that covers them, aligned as the back end counts. A newer
   * question overtakes it.
   */
  async function ask([from, to]: [from: number, to: number], alone = false) {
    let count = to - from + 1
    while (Math.floor((from - 1) / count) !== Math.floor((to - 1) / count)) count += 1
    const wanted = { pageNumber: Math.ceil(from / count), pageSize: count * pageSize }
    const first = (wanted.pageNumber - 1) * count + 1
    const next = first + count

    const asked = ++question
    asking = true
    const data = await unbroken(async () => {
      const { data } = (await load(wanted)) ?? {}
      return data && { ...data, content: [...(data.content ?? [])] }
    })
    if (asked !== question) return
    asking = false
    hasBegun = true
    if (list.outdated) show([])
    list.outdated = false
    if (!data) return fail()

    const { content: rows, totalElements } = data
    // Others were added or dealt with, which moves all that follow them.
    if (list.total !== totalElements) fresh.clear()
    list.total = totalElements
    for (let page = first; page < next; page += 1) fresh.add(page)

    const ends = rows.length < (options.grouped ? 1 : wanted.pageSize)
    const pageOf = (index: number) => (options.grouped ? to : first + Math.floor(index / pageSize))
    const ids = new Set(rows.map(idOf))
    const others = alone ? [] : read.filter(({ row }) => !ids.has(idOf(row)))
    const behind = ends ? [] : others.filter(({ page }) => page >= next)
    show([...others.filter(({ page }) => page < first), ...rows.map((row, index) => ({ row, page: pageOf(index) })), ...behind])
    // The last page may have grown by the time the user comes back to the end.
    if (ends) nextPage = first + Math.floor(rows.length / pageSize)
    else if (!behind.length) nextPage = next
    list.status = ends ? 'noMore' : 'more'
    list.failedToRefresh = false
    // Meanwhile the user may have gone on.
    lookAt(...around)
  }

  function fail() {
    // Whoever waits for rows reads it in their place.
    if (list.status === 'loading' || (!read.length && list.status !== 'noMore')) list.status = 'failed'
    else list.failedToRefresh = true
  }

  async function loadNext() {
    list.status = 'loading'
    // Once the rows are up to date, the status says whether there is more.
    if (!asking) await ask([nextPage, nextPage])
  }

  /** The pages around the user, from the first to the last. */
  function pagesAround(): [from: number, to: number] {
    const lastRead = read.at(-1)?.page ?? 1
    // Groups may go across pages, so all are read anew.
    if (options.grouped) return [1, lastRead]
    const [first, last] = around
    // New ones may stand before the first row, or have pushed it onto a later page.
    return [first ? (read[first]?.page ?? lastRead) : 1, read[last]?.page ?? lastRead]
  }

  async function refresh() {
    if (!hasBegun) return
    fresh.clear()
    await quietly(() => ask(pagesAround()))
  }

  async function reload() {
    if (!hasBegun) return
    fresh.clear()
    await ask([1, 1], true)
  }

  function lookAt(first: number, last: number) {
    around = [first, last]
    const [from, to] = pagesAround()
    const needed = Array.from({ length: to - from + 1 }, (_, index) => from + index).filter((page) => !fresh.has(page))
    if (!asking && hasBegun && needed.length) void quietly(() => ask([Math.min(...needed), Math.max(...needed)]))
  }

  /** For another question than before. */
  function restart() {
    question += 1
    asking = false
    hasBegun = false
    list.outdated = list.rows.length > 0
    list.total = undefined
    nextPage = 1
    fresh.clear()
    list.failedToRefresh = false
    list.status = 'waiting'
  }

  function add(row: Row) {
    show([{ row, page: 1 }, ...read])
    if (list.total !== undefined) list.total += 1
  }

  function replace(row: Row) {
    show(read.map((other) => (idOf(other.row) === idOf(row) ? { ...other, row } : other)))
  }

  function remove(...gone: Row[]) {
    const ids = new Set(gone.map(idOf))
    const left = list.rows.filter((row) => !ids.has(idOf(row)))
    // On the back end, too, the rows behind them have moved up.
    const pageAt = (index: number) => Math.floor(index / pageSize) + 1
    show(left.map((row, index) => ({ row, page: pageAt(index) })))
    nextPage = pageAt(left.length)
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
  usePagedList(
    async () => {
      const rows = (await load())?.data
      return rows && { data: { content: rows } }
    },
    { ...options, pageSize: Infinity }
  )
