import { computed, ref, shallowRef, watch, type WatchSource } from 'vue'
import type { PageData, PageRequest } from '@/core/paging'

type PageLoad<Row> = (page: PageRequest) => Promise<{ data: PageData<Row> } | undefined>

interface PagedListOptions<Row> {
  pageSize?: number
  /** The search text, the filters …: the list starts anew when one of them changes. */
  follows?: WatchSource[]
  /** What tells rows apart. */
  idOf?: (row: Row) => PropertyKey
}

const ownId = (row: unknown) => (row as { id: PropertyKey }).id

/** Rows that come a page at a time. The list `PagedList` shows them and asks for more. */
export function usePagedList<Row>(load: PageLoad<Row>, options: PagedListOptions<Row> = {}) {
  const { pageSize = 10, follows = [], idOf = ownId } = options
  const rows = shallowRef<Row[]>([])
  const total = ref<number>()
  const status = ref<'waiting' | 'loading' | 'more' | 'noMore' | 'failed'>('waiting')
  let nextPage = 1
  let question = 0

  /** Asks for one page; an answer that a newer question has overtaken counts for nothing. */
  async function ask(pageNumber: number): Promise<Row[] | undefined> {
    const asked = ++question
    status.value = 'loading'
    const reply = await load({ pageNumber, pageSize })
    if (asked !== question) return undefined
    if (!reply?.data) {
      status.value = 'failed'
      return undefined
    }
    const { content, totalElements } = reply.data
    total.value = totalElements
    status.value = content.length < pageSize ? 'noMore' : 'more'
    return content
  }

  async function loadNext() {
    if (status.value === 'loading' || status.value === 'noMore') return
    const page = await ask(nextPage)
    if (!page) return
    const known = new Set(rows.value.map(idOf))
    rows.value = [...rows.value, ...page.filter((row) => !known.has(idOf(row)))]
    if (page.length) nextPage += 1
  }

  /** Brings the first page up to date, and keeps what follows it where nothing has moved. */
  async function refresh() {
    const before = status.value
    const page = await ask(1)
    if (!page) return
    const inPlace = page.length > 0 && page.every((row, index) => {
      const shown = rows.value[index]
      return shown !== undefined && idOf(shown) === idOf(row)
    })
    if (inPlace && nextPage > 2) {
      rows.value = [...page, ...rows.value.slice(page.length)]
      if (before === 'noMore') status.value = 'noMore'
    } else {
      rows.value = page
      nextPage = page.length ? 2 : 1
    }
  }

  /** Starts anew, for another question than before. */
  function restart() {
    question += 1
    rows.value = []
    total.value = undefined
    nextPage = 1
    status.value = 'waiting'
    return loadNext()
  }

  /** Takes out a row that no longer exists. The rows behind it have moved up, so their page is asked for again. */
  function remove(row: Row) {
    rows.value = rows.value.filter((other) => idOf(other) !== idOf(row))
    nextPage = Math.max(nextPage - 1, 1)
    if (total.value) total.value -= 1
    if (status.value === 'noMore' || status.value === 'more') status.value = 'more'
    return loadNext()
  }

  watch(follows, () => void restart())

  return {
    idOf,
    rows: computed(() => rows.value),
    total: computed(() => total.value),
    status: computed(() => status.value),
    loadNext,
    refresh,
    restart,
    remove
  }
}

export type PagedRows<Row> = ReturnType<typeof usePagedList<Row>>
