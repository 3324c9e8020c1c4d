import { shallowReactive, watch, watchEffect, type WatchSource } from 'vue'
import { quietly } from '@/core/feedback'
import type { PageRequest } from '@/core/paging'
import { unbroken } from '@/core/unbroken'
import { keepUpToDate } from '@/core/upToDate'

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
  readonly unsure: boolean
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
    unsure: false,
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

  const isLast = (page: readonly Row[], size: number) => page.length < (options.grouped ? 1 : size)

  function show(rows: typeof read) {
    read = rows
    list.rows = rows.map(({ row }) => row)
  }

  /** Takes in what is answered, unless the request failed or a newer question has overtaken it. */
  async function ask(page: PageRequest, take: (content: Row[]) => void, fail: () => void) {
    const asked = ++question
    asking = true
    const data = await unbroken(async () => {
      const { data } = (await load(page)) ?? {}
      return data && { ...data, content: [...(data.content ?? [])] }
    })
    if (asked !== question) return
    asking = false
    if (list.outdated) show([])
    list.outdated = false
    if (data) {
      const { content, totalElements } = data
      list.total = totalElements
      take(content)
      list.status = isLast(content, page.pageSize) ? 'noMore' : 'more'
    } else {
      fail()
    }
    // Meanwhile the user may have gone on.
    lookAt(...around)
  }

  async function loadNext() {
    list.status = 'loading'
    // Once the rows are up to date, the status says whether there is more.
    if (asking) return
    const total = list.total
    function append(rows: Row[]) {
      // Others were added or dealt with, which moves all that follow them.
      if (list.total !== total) fresh.clear()
      fresh.add(nextPage)
      const known = new Set(list.rows.map(idOf))
      show([...read, ...rows.filter((row) => !known.has(idOf(row))).map((row) => ({ row, page: nextPage }))])
      // The last page may have grown by the time the user comes back to the end.
      if (!isLast(rows, pageSize)) nextPage += 1
    }
    await ask({ pageNumber: nextPage, pageSize }, append, () => (list.status = 'failed'))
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

  /** Reads a range of pages as a single larger one: the smallest that covers them, aligned as the back end counts. */
  async function renew([from, to]: [from: number, to: number], alone = false) {
    let count = to - from + 1
    while (Math.floor((from - 1) / count) !== Math.floor((to - 1) / count)) count += 1
    const pageNumber = Math.ceil(from / count)
    const first = (pageNumber - 1) * count + 1
    const next = first + count
    for (let page = first; page < next; page += 1) fresh.add(page)

    function insert(rows: Row[]) {
      const ends = alone || isLast(rows, count * pageSize)
      const pageOf = (index: number) => (options.grouped ? to : first + Math.floor(index / pageSize))
      const ids = new Set(rows.map(idOf))
      const others = alone ? [] : read.filter(({ row }) => !ids.has(idOf(row)))
      const behind = ends ? [] : others.filter(({ page }) => page >= next)
      show([
        ...others.filter(({ page }) => page < first),
        ...rows.map((row, index) => ({ row, page: pageOf(index) })),
        ...behind
      ])
      if (isLast(rows, count * pageSize)) nextPage = first + Math.floor(rows.length / pageSize)
      else if (!behind.length) nextPage = next
      list.failedToRefresh = false
    }

    function fail() {
      // Where there is nothing yet, that says enough.
      list.failedToRefresh = read.length > 0 || list.status === 'noMore'
      // Whoever has come to the end meanwhile waits there.
      if (list.status === 'loading') list.status = 'failed'
    }

    await ask({ pageNumber, pageSize: count * pageSize }, insert, fail)
  }

  /** Before that, the first rows are yet to come, or on their way. */
  const hasBegun = () => !list.outdated && (fresh.size > 0 || list.status === 'failed')

  async function refresh() {
    if (!hasBegun()) return
    fresh.clear()
    await quietly(() => renew(pagesAround()))
  }

  async function reload() {
    if (!hasBegun()) return
    fresh.clear()
    await renew([1, 1], true)
  }

  function lookAt(first: number, last: number) {
    around = [first, last]
    const [from, to] = pagesAround()
    const needed = Array.from({ length: to - from + 1 }, (_, index) => from + index).filter((page) => !fresh.has(page))
    if (!asking && !list.outdated && read.length && needed.length)
      void quietly(() => renew([Math.min(...needed), Math.max(...needed)]))
  }

  /** For another question than before. */
  function restart() {
    question += 1
    asking = false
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
