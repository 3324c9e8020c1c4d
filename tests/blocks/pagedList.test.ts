/*
 * Puts `usePagedList`, and `PagedList` on top of it, through what happens to a list while its rows
 * change elsewhere: failures, overtaken answers, deletions, refreshes and new questions. Most
 * tests use `backEnd`, which holds its answers until `answer` is called, so the test decides what
 * happens while a request is under way. `lookAt` tells the list which rows are around the user,
 * and `asked` shows which pages that led to. The last tests use back ends with page sizes or
 * numbering of their own.
 */
import { createApp, h, nextTick, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import PagedList from '@/components/PagedList.vue'
import { usePagedList, type PagedRows } from '@/components/usePagedList'
import type { PageRequest } from '@/core/paging'
import { provideScroller } from '@/platform/pages'

/** A back end with rows 1 to `count`, whose answers wait until they are let go. */
function backEnd(count: number) {
  const rows = Array.from({ length: count }, (_, index) => ({ id: index + 1 }))
  /** Page numbers */
  const asked: number[] = []
  const waiting: (() => void)[] = []
  let failing = false
  return {
    rows,
    asked,
    // Spoils the next request to be made; one that is already waiting still succeeds.
    failNext: () => (failing = true),
    /** Answers all that was asked, or the first alone. */
    answer: async (count?: number) => {
      // The waiting ones are taken out before they run, so requests that follow from these answers
      // wait for the next call. The timeout then lets the list finish its work on them.
      for (const go of waiting.splice(0, count ?? waiting.length)) go()
      await new Promise((resolve) => setTimeout(resolve))
    },
    load: async ({ pageNumber, pageSize }: PageRequest) => {
      asked.push(pageNumber)
      const failed = failing
      failing = false
      // The rows are cut out when the page is asked for, not when the answer goes out, so an
      // answer can be out of date on arrival.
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
  // Three rounds: 1, then 1 and 2, then 1 and 2 again. The page before is asked for along with the
  // new one, and the second `loadNext` at the start adds nothing while the first is under way.
  expect(asked).toEqual([1, 1, 2, 1, 2])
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
  // The request under way already holds rows 1 to 3, so its answer would show if the list took it
  // in after the question had changed.
  rows.splice(0, 3, { id: 7 })
  await search('seven')
  await answer(1)
  expect(ids(list)).toEqual([])
  await answer()
  expect(ids(list)).toEqual([7])

  rows[0] = { id: 8 }
  await search('eight')
  void list.refresh()
  // Rows of the earlier question stay on show, marked as outdated, until the new answer comes;
  // when it fails, as below, they go all the same.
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
  // Without row 4, page 1 ends with row 11 and page 2 begins with 12. A list that went on by page
  // number alone would miss 11.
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

/** Numbers from 0 up to a limit, by chance, but the same for the same seed. */
function createPick(seed: number) {
  // One is added because a state of 0 would stay 0. The product below stays under 2^53, so the
  // arithmetic is exact.
  let state = seed + 1
  return (limit: number) => {
    state = (state * 48_271) % 2_147_483_647
    return state % limit
  }
}

/** Somebody who scrolls on a screen with room for five rows, while colleagues add rows, take them and bring them to the top. */
async function scrollAmongColleagues(seed: number, pageSize: number) {
  const pick = createPick(seed)
  let made = 0
  const make = () => ({ id: (made += 1) })
  const rows = Array.from({ length: 30 + pick(60) }, make)
  // Rows brought to the top have truly changed place, so they aren't expected to stay where the
  // user read them.
  const moved = new Set<number>()
  const list = usePagedList(
    async ({ pageNumber, pageSize }: PageRequest) => {
      const content = rows.slice((pageNumber - 1) * pageSize, pageNumber * pageSize)
      // An answer takes one to three turns, so rows can change and answers can overtake each other
      // in the meantime.
      for (let turn = pick(3); turn >= 0; turn -= 1) await new Promise((resolve) => setTimeout(resolve))
      return { data: { content } }
    },
    { pageSize }
  )
  let top = 0
  let seen: number[] = []
  const isAtEnd = () => top + 5 >= list.rows.length

  async function scroll(by: number) {
    // With fewer than five rows the upper limit is negative, and the outer `max` brings it back to
    // 0.
    top = Math.max(Math.min(top + by, list.rows.length - 5), 0)
    seen = ids(list).slice(top, top + 5)
    if (isAtEnd()) void list.loadNext()
    for (let turn = 0; turn < 6; turn += 1) {
      // As `LongList` does, what is read stays where it is.
      const read = seen.find((id) => rows.some((row) => row.id === id) && !moved.has(id))
      // At the very top nothing is held in place, as new rows may come in there.
      if (top && read) {
        expect(ids(list)).toContain(read)
        // Keeps the row at its height on the screen: if it was third of those seen and is now at
        // index 14, the top becomes 12.
        top = Math.max(ids(list).indexOf(read) - seen.indexOf(read), 0)
      }
      list.lookAt(Math.max(top - 7, 0), top + 12)
      await new Promise((resolve) => setTimeout(resolve))
    }
  }

  for (let step = 0; step < 40; step += 1) {
    const place = pick(rows.length)
    // About half of the new rows come at the top, the others anywhere.
    if (step % 4 === 1) rows.splice(pick(2) && place, 0, make())
    // Up to three go at once, but only from more than 25, so at least 23 are left to scroll
    // through.
    if (step % 4 === 2 && rows.length > 25) rows.splice(place, 1 + pick(3))
    if (step % 8 === 3) {
      const [row] = rows.splice(place, 1)
      moved.add(row!.id)
      rows.unshift(row!)
    }
    await scroll(pick(3) ? pick(12) : -pick(16))
  }
  // Colleagues have stopped by now. Going up, down to the end and up again brings the user past
  // the whole list, after which it must match the back end exactly.
  while (top) await scroll(-5)
  // Changes on earlier pages that make up for each other show only then.
  void list.refresh()
  while (!isAtEnd() || list.status !== 'noMore') await scroll(5)
  while (top) await scroll(-5)
  return { listed: ids(list), there: rows.map(({ id }) => id) }
}

test.each([10, 20])(
  'whatever colleagues do, what is read stays, and all rows are found, with %i on a page',
  async (pageSize) => {
    // The courses run side by side, but each draws from numbers of its own, so a failing one can
    // be repeated by its seed.
    const courses = Array.from({ length: 12 }, (_, seed) => scrollAmongColleagues(seed, pageSize))
    for (const { listed, there } of await Promise.all(courses)) expect(listed).toEqual(there)
  }
)

test('comes to rest though the back end puts rows in another order with each answer', async () => {
  const pick = createPick(1)
  const rows = upTo(300).map((id) => ({ id }))
  let asked = 0
  const list = usePagedList(({ pageNumber, pageSize }) => {
    asked += 1
    for (let times = 0; times < 60; times += 1) {
      const place = pick(299)
      // Swaps two neighbours: both are read before `splice` takes them out. `pick(299)` ends at
      // 298, so there is always one after it.
      rows.splice(place, 2, rows[place + 1]!, rows[place]!)
    }
    return Promise.resolve({ data: { content: rows.slice((pageNumber - 1) * pageSize, pageNumber * pageSize) } })
  })
  for (let last = 9; last < 200; last += 10) {
    await list.loadNext()
    list.lookAt(Math.max(last - 50, 0), last)
    await new Promise((resolve) => setTimeout(resolve, 20))
  }
  // There are 20 rounds, so fewer than 20 requests for each on average. A list that kept chasing
  // the changing order would go beyond that.
  expect(asked).toBeLessThan(400)
})

test('asks for nothing on the way back from the end where nothing has changed: it may lead through a dead spot', async () => {
  const { load, answer, asked } = backEnd(45)
  const list = usePagedList(load)
  // 45 rows are four full pages and one of five, so the fifth round reaches the end.
  for (const first of [0, 0, 10, 20, 30]) {
    list.lookAt(first, first + 9)
    void list.loadNext()
    await answer()
  }
  expect(list.status).toBe('noMore')
  const { length } = asked
  for (const first of [20, 10, 0]) list.lookAt(first, first + 9)
  expect(asked).toHaveLength(length)
})

test('asks once more at the end, for the page that was not full', async () => {
  const { load, answer, asked, rows } = backEnd(13)
  const list = usePagedList(load)
  for (const added of [0, 0, 4]) {
    rows.push(...upTo(added).map((id) => ({ id: 13 + id })))
    void list.loadNext()
    await answer()
  }
  // The second round finds three rows on page 2 and ends there. The third asks for page 2 again,
  // not for page 3, and so finds the four rows added since.
  expect(asked).toEqual([1, 1, 2, 2])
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
  // Spoils just one of the requests of the refresh, which is enough for the rows to stay as they
  // were.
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
  // The later row is taken out before the earlier one, so both indexes count in the original list:
  // these are rows 111 and 51.
  rows.splice(50, 1)
  rows.unshift({ id: 999 })
  void list.refresh()
  await answer()
  const now = rows.map(({ id }) => id)
  expect(asked).toEqual([11, 12].map((pageNumber) => ({ pageNumber, pageSize: 10 })))
  // Only indexes 100 to 119 are new: 101 to 110 and 112 to 121. Before them row 51 is still listed
  // and 999 missing, until the user gets there.
  expect(ids(list)).toEqual([...upTo(100), ...now.slice(100, 120), ...upTo(200).slice(121)])

  for (const first of [0, 40, 80, 120, 160]) {
    list.lookAt(first, first + 39)
    await answer()
  }
  expect(ids(list)).toEqual(now)
})

test('asks on the way for the page that comes up and the one beside it, however many small rows are around the user', async () => {
  const { load, answer, asked } = backEnd(200)
  const list = usePagedList(load)
  while (list.status !== 'noMore') {
    void list.loadNext()
    await answer()
  }
  list.lookAt(100, 159)
  void list.refresh()
  await answer()
  asked.length = 0
  for (const first of [90, 80, 70]) {
    list.lookAt(first, first + 59)
    await answer()
  }
  // Index 90 begins page 10, which is asked for with page 11 beside it; then 9 with 10, and 8 with
  // 9. The other pages among the 60 rows in view are left alone.
  expect(asked).toEqual([10, 11, 9, 10, 8, 9])
})

/** On a screen with room for fewer than 20 rows. */
function show(list: PagedRows<{ id: number }>, draw: (slot: { row: { id: number } }) => unknown = () => []) {
  const root = document.createElement('div')
  root.className = 'scroll-area'
  createApp({
    setup() {
      // The list counts as near its end below 20 rows, so `PagedList` goes on loading by itself
      // until it has that many.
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
  // Changes the question while the first request still waits. Nobody calls `loadNext` here, so the
  // list has to ask again by itself.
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
  // Nothing is mounted and nothing calls `loadNext`: one request comes from creating the list, the
  // other from the changed text.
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
  expect(asked).toEqual([1, 1, 2])
  void list.refresh()
  await answer()
  await answer()
  // The refresh overtakes the round for page 2, so that round is repeated after it. With 20 rows
  // the list no longer counts as near its end, and page 3 isn't asked for.
  expect(asked).toEqual([1, 1, 2, 1, 1, 2])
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
  // Page 1 comes in, the round of 1 and 2 fails, a refresh of page 1 fails, the next one works,
  // and only then does the round of 1 and 2 follow by itself.
  expect(asked).toEqual([1, 1, 2, 1, 1, 1, 2])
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
  // Five rows still count as near the end, so a list that asked whenever there was room would go
  // on asking here.
  expect(asked).toEqual([1, 1])
})

test.each([
  ['of 8 rows, though 10 were asked for', 8],
  ['of 20', 20]
])('a back end with pages %s shows all of them', async (_, size) => {
  const rows = upTo(45).map((id) => ({ id }))
  const list = usePagedList(({ pageNumber }) => {
    const content = rows.slice((pageNumber - 1) * size, pageNumber * size)
    // Eight rows where ten were asked for look like a last page; the number of pages, 6 for 45
    // rows, tells that there are more.
    return Promise.resolve({ data: { content, totalPages: Math.ceil(rows.length / size) } })
  })
  while (list.status !== 'noMore') await list.loadNext()
  expect(ids(list)).toEqual(upTo(45))

  list.lookAt(20, 29)
  // Rows 6 to 17 go, which moves rows 21 to 30 from index 20 up to index 8. They must still be
  // listed after the refresh.
  rows.splice(5, 12)
  await list.refresh()
  expect(ids(list)).toEqual(expect.arrayContaining(upTo(45).slice(20, 30)))
  for (const first of [20, 10, 0]) {
    list.lookAt(first, first + 9)
    await new Promise((resolve) => setTimeout(resolve))
  }
  expect(ids(list)).toEqual(rows.map(({ id }) => id))
})

test('begins anew where nothing is left around the user, without asking for all that was there', async () => {
  const { load, answer, asked, rows } = backEnd(300)
  const list = usePagedList(load)
  while (list.status !== 'noMore') {
    void list.loadNext()
    await answer()
  }
  list.lookAt(250, 269)
  // Leaves 20 of 300 rows, 1 to 12 and 293 to 300, so there is nothing any more where the user is.
  rows.splice(12, 280)
  asked.length = 0
  void list.refresh()
  await answer()
  await answer()
  // Five requests in two rounds, where the list had 30 pages. The old rows stay, marked as
  // outdated, until the next load begins from page 1.
  expect([list.outdated, list.status, asked.length]).toEqual([true, 'waiting', 5])
  void list.loadNext()
  await answer()
  expect(ids(list)).toEqual(upTo(10))
})

test('numbers rows without ids right where many came during a dead spot', async () => {
  const rows = upTo(12).reverse()
  const list = usePagedList(({ pageNumber, pageSize }, before) => {
    const page = rows.slice((pageNumber - 1) * pageSize, pageNumber * pageSize)
    // Rows are numbered from the end, so that a number stays when newer ones come in front: row 12
    // is 12 - 0 - 0 at first, and 50 - 38 later. This works only if `before` is right for the
    // page.
    const content = page.map((row, index) => ({ row, id: rows.length - before - index }))
    return Promise.resolve({ data: { content, totalElements: rows.length } })
  })
  await list.loadNext()
  await list.loadNext()
  // 38 rows come in front at once, more than three pages, so the rows known so far lie far behind
  // the first page.
  rows.unshift(...upTo(50).slice(12).reverse())
  await list.refresh()
  expect(list.rows.map(({ row }) => row)).toEqual(rows)
})
