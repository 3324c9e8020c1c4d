import { nextTick, shallowReactive, watch, watchEffect, type WatchSource } from 'vue'
import { quietly } from '@/core/feedback'
import { isLastPage, type PageRequest } from '@/core/paging'
import { unbroken } from '@/core/unbroken'
import { keepUpToDate, type Doubt } from '@/core/upToDate'

export type PageReply<Row> = Promise<{ data?: { content?: Row[]; totalPages?: number; totalElements?: number } } | undefined>

export interface PagedListOptions {
  pageSize?: number
  /** The search text, the filters …: the list starts anew when one of them changes. */
  follows?: WatchSource[]
  /** Brought up to date each time the page is shown. */
  onShow?: boolean
  /** Loads at once and not when first seen: its tab shows the total. */
  counted?: boolean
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

const numbersFrom = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, place) => from + place)

/** Asks for a page. So many rows stand on those before it: their places tell rows apart that have no ids. */
type Load<Row> = (page: PageRequest, before: number) => PageReply<Row>

/** Rows that come a page at a time. `PagedList` shows them, and asks for the first when it is seen. */
export function usePagedList<Row>(load: Load<Row>, options: PagedListOptions & IdOf<Row>): PagedRows<Row>
export function usePagedList<Row extends { id: PropertyKey }>(
  load: Load<Row>,
  options?: PagedListOptions & Partial<IdOf<Row>>
): PagedRows<Row>
export function usePagedList<Row>(load: Load<Row>, options: PagedListOptions & Partial<IdOf<Row>> = {}): PagedRows<Row> {
  const { pageSize = 10, follows = [], idOf = (row) => (row as { id: PropertyKey }).id } = options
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
  /** So many rows each page held when it was read last: a back end may have pages of its own size. */
  let held: number[] = []
  /** None follows the last of them. */
  let isWhole = false
  /** So many rows stand before these on the back end, as the last answer tells. */
  let before = 0
  /** Pages that were read and agree with each other. */
  const fresh = new Set<number>()
  let around: [first: number, last: number] = [0, 19]
  let question = 0
  let asking = false
  /** The first rows have come, or failed to. */
  let hasBegun = false

  /** Pages that weren't read yet count like the last that was. */
  const countUpTo = (page: number) =>
    numbersFrom(1, page).reduce((sum, number) => sum + (held[number - 1] ?? held.at(-1) ?? 0), 0)
  /** The page on which a row stands. */
  function pageOf(index: number) {
    const page = held.findIndex((_, place) => countUpTo(place + 1) > before + index)
    return page < 0 ? held.length : page + 1
  }

  const readPage = (pageNumber: number) =>
    unbroken(async () => {
      const page = { pageNumber, pageSize }
      const reply = await load(page, countUpTo(pageNumber - 1))
      const { content, totalPages, totalElements } = reply?.data ?? {}
      const rows = [...(content ?? [])]
      return reply && { rows, isLast: isLastPage(rows, page, totalPages), totalElements }
    })

  /** Up to the end. An iPhone has six connections, and what hangs in a dead spot keeps its own: three at the same time. */
  async function readPages(numbers: readonly number[]): Promise<Awaited<ReturnType<typeof readPage>>[]> {
    const asked = question
    const pages = await Promise.all(numbers.slice(0, 3).map(readPage))
    const others = numbers.slice(3)
    const goesOn = asked === question && others.length > 0 && pages.every((page) => page && !page.isLast)
    return goesOn ? [...pages, ...(await quietly(() => readPages(others)))] : pages
  }

  /** Reads a range of pages. A newer question overtakes it. */
  async function ask(from: number, to: number, isSecondTry = false): Promise<void> {
    const asked = ++question
    asking = true
    const answers = await readPages(numbersFrom(from, to))
    if (asked !== question) return
    asking = false
    hasBegun = true
    if (list.outdated) list.rows = []
    list.outdated = false
    const pages = answers.filter((page) => page !== undefined)
    if (pages.length < answers.length) return fail()

    const { isLast: ends, totalElements } = pages.at(-1)!
    held = [...held.slice(0, from - 1), ...pages.map(({ rows }) => rows.length), ...(ends ? [] : held.slice(to))]
    while (held.at(-1) === 0) held.pop()
    if (to >= held.length) isWhole = ends
    const read = pages.flatMap(({ rows }) => rows)
    const rows = [...new Map(read.map((row) => [idOf(row), row])).values()]
    const hasMoved = rows.length < read.length || pages.some((page) => page.totalElements !== totalElements)
    const indexes = new Map(list.rows.map((row, index) => [idOf(row), index]))
    /** Where the answered rows stood before, as far as they were known */
    const known = rows.map((row) => indexes.get(idOf(row)) ?? -1)
    const first = known.find((index) => index >= 0)
    const last = known.findLastIndex((index) => index >= 0)
    // So much has come or gone that nobody can tell where these belong, unless more of them do.
    const isLost = first === undefined && list.rows.length > 0 && !(from === 1 && ends)
    const wider = isLost ? 5 : 0
    if (!isSecondTry && (isLost || hasMoved)) return quietly(() => ask(Math.max(from - wider, 1), to + wider, true))
    if (isLost && from > 1) return restart()

    const start = countUpTo(from - 1)
    const answered = new Set(rows.map(idOf))
    const others = (from: number, to?: number) => list.rows.slice(from, to).filter((row) => !answered.has(idOf(row)))
    const rowsBefore = start ? others(0, Math.min(first!, known[last]!)) : []
    // Those that followed are gone where the answer goes on with others.
    const rowsBehind = ends || last < 0 ? [] : others(known[last]! + rows.length - last)
    const expected = start - before
    const agrees = known.every((index, place) => index === expected + place || expected + place >= list.rows.length)

    if (!agrees) fresh.clear()
    for (const page of numbersFrom(from, to)) fresh.add(page)
    before = start - rowsBefore.length
    list.rows = [...rowsBefore, ...rows, ...rowsBehind]
    list.total = totalElements
    list.status = isWhole ? 'noMore' : 'more'
    list.failedToRefresh = false
    list.unsure = undefined
    // Meanwhile the user may have gone on, and the rows around them stand elsewhere.
    await nextTick()
    // All of them at once where they have moved: parts of a list that is never the same twice would take turns for good.
    freshen(agrees ? 1 : Infinity)
  }

  function fail() {
    if (list.unsure) list.unsure = 'failed'
    // Whoever waits for rows reads it in their place.
    if (list.status === 'loading' || (!list.rows.length && list.status !== 'noMore')) list.status = 'failed'
    else list.failedToRefresh = true
  }

  function pagesAround() {
    const [first, last] = around.map((index) => Math.min(index, list.rows.length - 1))
    // New rows may stand before the first.
    return [first! > 0 ? pageOf(first!) : 1, Math.max(pageOf(last!), 1)] as const
  }

  async function loadNext() {
    list.status = 'loading'
    // The last page comes along, which shows whether rows have moved. Once they are up to date, the status says what is next.
    const last = Math.max(held.length, 1)
    if (!asking) await ask(last, isWhole ? last : held.length + 1)
  }

  async function refresh() {
    if (!hasBegun) return
    fresh.clear()
    await quietly(() => ask(...pagesAround()))
  }

  /** Reads what isn't fresh around the user, with so many pages beside it, which show whether rows have moved. */
  function freshen(beside = 1) {
    const [from, to] = pagesAround()
    const stale = numbersFrom(from, to).filter((page) => !fresh.has(page))
    if (asking || !hasBegun || !stale.length) return
    void quietly(() => ask(Math.max(stale[0]! - beside, from), Math.min(stale.at(-1)! + beside, to)))
  }

  function lookAt(first: number, last: number) {
    around = [first, last]
    freshen()
  }

  /** For another question than before, or where what the user had around them is gone. */
  function restart() {
    question += 1
    asking = false
    hasBegun = false
    list.outdated = list.rows.length > 0
    list.total = undefined
    held = []
    isWhole = false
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

/** The same for rows without ids, which keep their places. */
export const usePlacedList = <Row extends object>(load: Load<Row>, options?: PagedListOptions) =>
  usePagedList<Row & { id: number }>(async (page, before) => {
    const reply = await load(page, before)
    const content = reply?.data?.content?.map((row, index) => ({ ...row, id: before + index }))
    return reply && { data: { ...reply.data, content } }
  }, options)

/** The same for rows that come all at once. */
export const useWholeList = <Row extends { id: PropertyKey }>(
  load: () => Promise<{ data?: Row[] } | undefined>,
  options: Omit<PagedListOptions, 'pageSize'> = {}
) =>
  usePagedList<Row>(async () => {
    const reply = await load()
    return reply && { data: { content: reply.data, totalPages: 1 } }
  }, options)
