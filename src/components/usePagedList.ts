import { shallowReactive, watch, watchEffect, type WatchSource } from 'vue'
import type { PageRequest } from '@/core/paging'
import { onPageShow } from '@/platform/pages'

export type PageReply<Row> = Promise<{ data?: { content?: Row[]; totalElements?: number } } | undefined>

export interface PagedListOptions {
  pageSize?: number
  /** The search text, the filters …: the list starts anew when one of them changes. */
  follows?: WatchSource[]
  /** Brought up to date each time the page is shown. */
  onShow?: boolean
  /** Its total is shown before its rows are, which is on a tab: they are asked for at once. */
  counted?: boolean
  /** The rows are groups, whose number says nothing: the list ends with an empty page. */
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
  /** How many rows there are in all, when the back end says so. */
  readonly total?: number
  readonly status: Status
  loadNext: () => Promise<void>
  /** Brings all rows on show up to date at once, so that the user stays where they are, or just the first pages. */
  refresh: (pages?: number) => Promise<void>
  /** Puts a row that was just made before the others. */
  add: (row: Row) => void
  /** Takes out a row that no longer exists. */
  remove: (row: Row) => Promise<void>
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
    status: 'waiting',
    loadNext,
    refresh,
    add,
    remove
  })
  let nextPage = 1
  let pagesShown = 1
  let question = 0
  let asking = false

  const isLast = (page: readonly Row[], size: number) => page.length < (options.grouped ? 1 : size)

  /** Takes in what is answered, unless the request failed or a newer question has overtaken it. */
  async function ask(page: PageRequest, statusWhenFailed: 'more' | 'failed', take: (content: Row[]) => void) {
    const asked = ++question
    asking = true
    const data = (await load(page))?.data
    if (asked !== question) return
    asking = false
    if (list.outdated) list.rows = []
    list.outdated = false
    if (!data) {
      list.status = statusWhenFailed
      return
    }
    const { content = [], totalElements } = data
    list.total = totalElements
    take(content)
    list.status = isLast(content, page.pageSize) ? 'noMore' : 'more'
  }

  async function loadNext() {
    list.status = 'loading'
    // Once the rows are up to date, the status says whether there is more.
    if (asking) return
    await ask({ pageNumber: nextPage, pageSize }, 'failed', (page) => {
      const known = new Set(list.rows.map(idOf))
      list.rows = [...list.rows, ...page.filter((row) => !known.has(idOf(row)))]
      pagesShown = nextPage
      // The last page may have grown by the time the user comes back to the end.
      if (!isLast(page, pageSize)) nextPage += 1
    })
  }

  async function refresh(pages = pagesShown) {
    const hasRows = list.rows.length > 0
    // The first rows are yet to come, or on their way.
    if (list.outdated || (!hasRows && ['waiting', 'loading'].includes(list.status))) return
    const size = pages * pageSize
    await ask({ pageNumber: 1, pageSize: size }, hasRows ? 'more' : 'failed', (page) => {
      list.rows = page
      pagesShown = pages
      nextPage = isLast(page, size) ? Math.floor(page.length / pageSize) + 1 : pages + 1
    })
  }

  /** For another question than before. */
  function restart() {
    question += 1
    asking = false
    list.outdated = list.rows.length > 0
    list.total = undefined
    nextPage = pagesShown = 1
    list.status = 'waiting'
  }

  function add(row: Row) {
    list.rows = [row, ...list.rows]
    if (list.total !== undefined) list.total += 1
  }

  function remove(row: Row) {
    list.rows = list.rows.filter((other) => idOf(other) !== idOf(row))
    // The rows behind it have moved up on the back end, which counts should refreshing fail.
    nextPage = Math.max(nextPage - 1, 1)
    return refresh()
  }

  watch(follows, restart)
  if (options.onShow) onPageShow(refresh)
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
