import { createApp, h, nextTick, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import PagedList from '@/components/PagedList.vue'
import { usePagedList, type PagedRows } from '@/components/usePagedList'
import type { PageRequest } from '@/core/paging'
import { provideScroller } from '@/platform/pages'

/** A back end with rows 1 to `count`, whose answers wait until they are let go. */
function backEnd(count: number) {
  const rows = Array.from({ length: count }, (_, index) => ({ id: index + 1 }))
  const asked: number[] = []
  const waiting: (() => void)[] = []
  let failing = false
  return {
    rows,
    asked,
    failNext: () => (failing = true),
    answer: async () => {
      waiting.shift()?.()
      await new Promise((resolve) => setTimeout(resolve))
    },
    load: async ({ pageNumber, pageSize }: PageRequest) => {
      asked.push(pageNumber)
      const failed = failing
      failing = false
      const content = rows.slice((pageNumber - 1) * pageSize, pageNumber * pageSize)
      await new Promise<void>((resolve) => waiting.push(resolve))
      return failed ? undefined : { data: { content } }
    }
  }
}

const ids = (list: PagedRows<{ id: number }>) => list.rows.map(({ id }) => id)
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

test('moves on only when a page was taken in, one request at a time', async () => {
  const { load, answer, asked, failNext } = backEnd(13)
  const list = usePagedList(load)
  void list.loadNext()
  void list.loadNext()
  await answer()
  failNext()
  void list.loadNext()
  await answer()
  expect(list.status).toBe('failed')
  void list.loadNext()
  await answer()
  expect(asked).toEqual([1, 2, 2])
  expect(ids(list)).toEqual(upTo(13))
  expect(list.status).toBe('noMore')
})

test('drops the answer to an earlier question, and puts its rows away with the next answer', async () => {
  const { load, answer, rows, failNext } = backEnd(3)
  const text = ref('')
  const list = usePagedList(load, { follows: [text] })
  const search = async (wanted: string) => {
    text.value = wanted
    await nextTick()
    void list.loadNext()
  }
  void list.loadNext()
  rows.splice(0, 3, { id: 7 })
  await search('seven')
  await answer()
  expect(ids(list)).toEqual([])
  await answer()
  expect(ids(list)).toEqual([7])

  rows[0] = { id: 8 }
  await search('eight')
  void list.refresh()
  expect([ids(list), list.outdated]).toEqual([[7], true])
  await answer()
  expect([ids(list), list.outdated]).toEqual([[8], false])

  failNext()
  await search('nine')
  await answer()
  expect([ids(list), list.outdated, list.status]).toEqual([[], false, 'failed'])
})

test.each(['works', 'fails'])('skips no row after one was deleted, when refreshing %s', async (refreshing) => {
  const { load, answer, rows, failNext } = backEnd(25)
  const list = usePagedList(load)
  void list.loadNext()
  await answer()
  void list.loadNext()
  const [gone] = rows.splice(3, 1)
  if (refreshing === 'fails') failNext()
  void list.remove(gone!)
  await answer()
  await answer()
  while (list.status !== 'noMore') {
    void list.loadNext()
    await answer()
  }
  expect(ids(list)).toEqual(upTo(25).filter((id) => id !== 4))
})

/** Goes through the list as somebody does who scrolls from the top to the end. */
async function goThrough(list: PagedRows<{ id: number }>, answer: () => Promise<void>) {
  for (let first = 0; first < list.rows.length || list.status === 'more'; first += 10) {
    list.lookAt(first, first + 19)
    if (first + 20 >= list.rows.length && list.status === 'more') void list.loadNext()
    await answer()
    await answer()
  }
}

test.each([
  { what: 'the user has dealt with the first page', first: 20, dealtWith: 10, added: 0, own: true },
  { what: 'the user has dealt with all that they saw', first: 0, dealtWith: 30, added: 0, own: true },
  { what: 'a colleague has dealt with the first page', first: 10, dealtWith: 10, added: 0, own: false },
  { what: 'a page of new ones has come', first: 10, dealtWith: 0, added: 10, own: false },
  { what: 'new ones have come while the user was at the end', first: 20, dealtWith: 0, added: 15, own: false }
])('no row stays out of sight after $what', async ({ first, dealtWith, added, own }) => {
  const { load, answer, rows } = backEnd(64)
  const list = usePagedList(load)
  for (let page = 0; page < 3; page += 1) {
    void list.loadNext()
    await answer()
  }
  list.lookAt(first, first + 9)
  const gone = rows.splice(0, dealtWith, ...upTo(added).map((id) => ({ id: 100 + id })))
  void (own ? list.remove(...gone) : list.refresh())
  await answer()
  void list.loadNext()
  await answer()
  await answer()
  await goThrough(list, answer)
  expect(ids(list)).toEqual(rows.map(({ id }) => id))
})

test('rows that move up while the user scrolls on are not skipped', async () => {
  const { load, answer, rows } = backEnd(45)
  const list = usePagedList(async (page: PageRequest) => {
    const reply = await load(page)
    return reply && { data: { ...reply.data, totalElements: rows.length } }
  })
  for (const dealtWith of [0, 0, 5]) {
    rows.splice(0, dealtWith)
    void list.loadNext()
    await answer()
    await answer()
  }
  await goThrough(list, answer)
  expect(ids(list)).toEqual(rows.map(({ id }) => id))
})

test('asks once more at the end, for the page that was not full', async () => {
  const { load, answer, asked, rows } = backEnd(13)
  const list = usePagedList(load)
  for (const added of [0, 0, 4]) {
    rows.push(...upTo(added).map((id) => ({ id: 13 + id })))
    void list.loadNext()
    await answer()
  }
  expect(asked).toEqual([1, 2, 2])
  expect(ids(list)).toEqual(upTo(17))
})

test('refreshes all rows on show at once, and keeps them when that fails', async () => {
  const { load, answer, rows, failNext } = backEnd(15)
  const list = usePagedList(load)
  void list.loadNext()
  void list.refresh()
  await answer()
  void list.loadNext()
  await answer()
  failNext()
  void list.refresh()
  await answer()
  expect(ids(list)).toEqual(upTo(15))
  expect(list.failedToRefresh).toBe(true)
  rows.unshift({ id: 99 })
  void list.refresh()
  await answer()
  expect(ids(list)).toEqual([99, ...upTo(15)])
  expect([list.status, list.failedToRefresh]).toEqual(['noMore', false])
})

test('brings a long list up to date around the user first, and the rest when they get there', async () => {
  const { load, answer, rows } = backEnd(200)
  const asked: PageRequest[] = []
  const list = usePagedList((page: PageRequest) => {
    asked.push(page)
    return load(page)
  })
  while (list.status !== 'noMore') {
    void list.loadNext()
    await answer()
  }
  list.lookAt(100, 119)
  asked.length = 0
  // A colleague has added one and dealt with two others, one before what the user sees and one in it.
  rows.splice(110, 1)
  rows.splice(50, 1)
  rows.unshift({ id: 999 })
  void list.refresh()
  await answer()
  const now = rows.map(({ id }) => id)
  expect(asked).toEqual([{ pageNumber: 6, pageSize: 20 }])
  expect(ids(list)).toEqual([...upTo(100), ...now.slice(100, 120), ...upTo(200).slice(121)])

  for (const first of [0, 40, 80, 120, 160]) {
    list.lookAt(first, first + 39)
    await answer()
  }
  expect(ids(list)).toEqual(now)
  expect(Math.max(...asked.map(({ pageSize }) => pageSize))).toBeLessThan(100)
})

/** On a screen with room for fewer than 20 rows. */
function show(list: PagedRows<{ id: number }>, draw: (slot: { row: { id: number } }) => unknown = () => []) {
  const root = document.createElement('div')
  createApp({
    setup() {
      provideScroller().isNearBottom = () => list.rows.length < 20
      return () => h(PagedList<{ id: number }>, { list }, { default: draw })
    }
  }).mount(root)
  return root
}

test('a list that starts anew as soon as it is shown still loads', async () => {
  const { load, answer } = backEnd(3)
  const filter = ref('')
  const list = usePagedList(load, { follows: [filter] })
  show(list)
  filter.value = 'preset'
  await nextTick()
  await answer()
  await answer()
  expect(ids(list)).toEqual([1, 2, 3])
})

test('counts its rows before it is shown, and again for another question', async () => {
  const { load, answer, asked } = backEnd(3)
  const text = ref('')
  usePagedList(load, { follows: [text], counted: true })
  await answer()
  text.value = 'other'
  await nextTick()
  expect(asked).toEqual([1, 1])
})

test('a row that can’t be drawn leaves its neighbours in place', async () => {
  const told = vi.spyOn(console, 'error').mockReturnValue()
  const { load, answer } = backEnd(3)
  const Broken = () => {
    throw new Error('no name')
  }
  const root = show(usePagedList(load), ({ row: { id } }) => (id === 2 ? h(Broken) : `row ${id} `))
  await answer()
  expect(root.textContent).toMatch(/^row 1 .*无法显示row 3/)
  expect(told).toHaveBeenCalledWith(new Error('no name'))
})

test('brings the next page to whoever waits at the end, also when a refresh has overtaken it', async () => {
  const { load, answer, asked } = backEnd(25)
  const list = usePagedList(load)
  show(list)
  await answer()
  expect(asked).toEqual([1, 2])
  void list.refresh()
  await answer()
  await answer()
  await answer()
  expect(asked).toEqual([1, 2, 1, 2])
  expect(ids(list)).toEqual(upTo(20))
})

test('after a dead spot, whoever waits at the end gets the next page', async () => {
  const { load, answer, asked, failNext } = backEnd(18)
  const list = usePagedList(load)
  const root = show(list)
  failNext()
  await answer()
  await answer()
  expect(root.textContent).toContain('加载失败，点击重试')
  // The connection comes and goes.
  failNext()
  void list.refresh()
  await answer()
  expect(root.textContent).toContain('加载失败，点击重试')
  void list.refresh()
  await answer()
  await answer()
  expect(asked).toEqual([1, 2, 1, 1, 2])
  expect(ids(list)).toEqual(upTo(18))
})

test('a refresh that fails is not followed by another request', async () => {
  const { load, answer, asked, failNext } = backEnd(5)
  const list = usePagedList(load)
  show(list)
  await answer()
  failNext()
  void list.refresh()
  await answer()
  expect(asked).toEqual([1, 1])
})

test('a list of groups ends with an empty page', async () => {
  const { load, answer, asked, rows } = backEnd(20)
  const days = usePagedList(
    async (page) => {
      const reply = await load(page)
      const [first] = reply?.data.content ?? []
      return reply && { data: { content: first ? [first] : [] } }
    },
    { grouped: true }
  )
  while (days.status !== 'noMore') {
    void days.loadNext()
    await answer()
  }
  expect(asked).toEqual([1, 2, 3])
  expect(ids(days)).toEqual([rows[0]!.id, rows[10]!.id])
})
