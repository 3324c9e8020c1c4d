/*
 * Drives makeRecord, changeRecord, postOnce and postResult on a faked clock and checks how often
 * something is really carried out when requests or answers go astray. The `fetch` stub from
 * `beforeEach` acts on `records` and takes one entry of `fates` per request; what it saves goes to
 * `sent`, what the user reads to `words`. A test fills `fates` or wraps the stub first, then
 * starts a call and moves the clock, mostly through `outcomeOf`. `beforeEach` renews all this
 * state, so the order of the tests doesn't matter to it.
 */
import { ref } from 'vue'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { confirm, shownToast } from '@/core/feedback'
import { postOnce, whenGone } from '@/core/once'
import type { Takes } from '@/core/operations'
import { firstPage } from '@/core/paging'
import { changeRecord, listOf, makeRecord, says, type RecordDoubt } from '@/core/records'
import { postResult } from '@/core/requests'
import { token, userId } from '@/core/session'
import { shownMask } from '@/core/waiting'

// The rest of the module stays real, because the tests read `shownToast` from it; only `confirm`
// is replaced, so that a question gets its answer without a dialog.
vi.mock('@/core/feedback', async (original) => ({ ...(await original<object>()), confirm: vi.fn() }))

const list = 'api/app/work/workReportApi/list'
const save = 'api/app/work/workReportApi/save'
const report: Takes<typeof save> = { content: '北门秩序正常', image: '', userIds: ['1'] }

/** What becomes of a request: it is carried out and answered, or the work or only the answer gets lost. */
type Fate = 'answered' | 'refused' | 'cut' | 'lost' | 'unreadable'

/** Lets time pass until it is known what comes of it. */
async function outcomeOf<Result>(work: Promise<Result>): Promise<Result> {
  // The clock moves in steps of 500 ms until the work has settled, however it ends. Work that
  // never settles would keep the loop going, so a test with such a call starts it with `void`
  // instead.
  let isOver = false
  void work.finally(() => (isOver = true))
  while (!isOver) await vi.advanceTimersByTimeAsync(500)
  return work
}

/**
 * Newest first: the stub puts what it saves at the front.
 */
let records: { id: string; content: string }[]
/**
 * One queue per path, used up from the front. Where it is empty or missing, a request is
 * 'answered'.
 */
let fates: Record<string, Fate[]>
let words: string[]
let sent: object[]

beforeEach(() => {
  // The clock also runs on with real time, so whatever isn't moved by hand doesn't stand still.
  vi.useFakeTimers({ shouldAdvanceTime: true })
  // The browser's own timeout signal wouldn't follow the faked clock. This one is built on
  // `setTimeout`, which is faked by now, and ends with the same kind of error, a TimeoutError.
  vi.spyOn(AbortSignal, 'timeout').mockImplementation((time) => {
    const end = new AbortController()
    setTimeout(() => end.abort(new DOMException('', 'TimeoutError')), time)
    return end.signal
  })
  token.value = 'session'
  userId.value = '8'
  // One record with the very words of `report` is there from the start, so equal content alone
  // can't prove that a save has arrived. This is why the tests expect `1 + made` records.
  records = [{ id: crypto.randomUUID(), content: report.content }]
  fates = {}
  words = []
  sent = []
  shownToast.value = undefined
  vi.mocked(confirm)
    .mockReset()
    .mockImplementation((question) => {
      words.push(typeof question === 'string' ? question : (question.content ?? ''))
      return Promise.resolve(true)
    })
  vi.stubGlobal('fetch', (url: string, { body }: { body?: string }) => {
    const path = url.includes(save) ? save : list
    const fate = fates[path]?.shift() ?? 'answered'
    // The order of these checks gives the fates their meaning: 'cut' and 'refused' return before
    // anything is stored, 'lost' is looked at only after it.
    if (fate === 'cut') return Promise.reject(new TypeError())
    if (fate === 'refused') return Promise.resolve(Response.json({ error: true, code: 1, msg: '系统繁忙' }))
    if (path === save) {
      // An id in the body overwrites the random one, so a change replaces its record in the next
      // lines, while a body without an id adds one.
      const record = { id: crypto.randomUUID() as string, ...(JSON.parse(body!) as typeof report) }
      sent.push(record)
      records = [record, ...records.filter(({ id }) => id !== record.id)]
    }
    if (fate === 'lost') return Promise.reject(new TypeError())
    // A save is answered without the id of what it made, so the list alone can show whether it is
    // there. An 'unreadable' list has its rows under another name than `content`.
    const data = path === save ? null : fate === 'unreadable' ? { rows: records } : { content: records }
    return Promise.resolve(Response.json({ code: 0, data }))
  })
})

afterEach(() => void vi.useRealTimers())

// `done` has one entry per press of the same button, `made` counts the records added by all of
// them. With looks 'answered' and 'cut', the first look comes before the save, the one after it
// fails, and the first press ends open; the second press looks again, finds the record and makes
// no other.
test.each<[string, { saves?: Fate[]; looks?: Fate[] }, { done: boolean[]; made: number; told?: string }]>([
  [
    'a refusal stands beside a record that says the same',
    { saves: ['refused'] },
    { done: [false, true], made: 1, told: '系统繁忙' }
  ],
  ['what never arrived is sent again', { saves: ['cut'] }, { done: [false, true], made: 1 }],
  ['a lost answer is found', { saves: ['lost'] }, { done: [true], made: 1 }],
  [
    'a lost answer is found with the next try',
    { saves: ['lost'], looks: ['answered', 'cut'] },
    { done: [false, true], made: 1, told: '没有收到回复' }
  ],
  ['it is sent, too, while nobody could tell later', { looks: ['cut', 'cut'] }, { done: [true], made: 1 }],
  [
    'where the list can’t be read the user decides',
    { saves: ['lost'], looks: ['unreadable', 'unreadable', 'unreadable'] },
    { done: [false, true], made: 2, told: '是否重发' }
  ]
])('%s', async (_, { saves = [], looks = [] }, { done, made, told = '' }) => {
  fates = { [save]: saves, [list]: looks }
  // Both presses share this ref: it carries the open question from the first to the second, and
  // has to be empty once that is settled.
  const doubt = ref<RecordDoubt>()
  const reports = listOf(list, { ...firstPage, type: 'FROMMY' })
  for (const isDone of done) {
    expect(Boolean(await outcomeOf(makeRecord(save, report, reports, doubt)))).toBe(isDone)
    words.push(shownToast.value?.text ?? '')
  }
  expect(records).toHaveLength(1 + made)
  expect(doubt.value).toBeUndefined()
  expect(words.join()).toContain(told)
})

test.each([
  ['a list that shows the oldest first', 'lost', true],
  ['one that comes without an envelope', 'lost', true],
  ['an old one that says the same has come onto the last page', 'cut', false]
] as const)('a record is looked for on the last page, too: %s', async (name, fate, isFound) => {
  // Ids 0 to 24 fill two pages of ten and half of a third. A record pushed to the end gets index
  // 25 and so shows on page 3. One put in front moves id 19 from index 19 to 20, and thus from
  // page 2 to page 3: new to that page, with the same words, yet not the record that was sent.
  records = Array.from({ length: 25 }, (_, index) => ({ id: `${index}`, content: report.content }))
  vi.stubGlobal('fetch', (url: string) => {
    // The app may ask with a relative address, which `URL` can't read without a base.
    const { searchParams, pathname } = new URL(url, 'http://back.test')
    const start = 10 * (Number(searchParams.get('pageNumber')) - 1)
    if (!pathname.includes(save)) {
      const page = { content: records.slice(start, start + 10), totalPages: 3 }
      return Promise.resolve(Response.json(name.includes('without') ? page : { data: page }))
    }
    if (fate === 'lost') records.push({ id: 'new', content: report.content })
    else records.unshift({ id: 'other', content: '一位同事的汇报' })
    return Promise.reject(new TypeError())
  })
  const reports = listOf(list, { ...firstPage, type: 'FROMMY' })
  expect(Boolean(await outcomeOf(makeRecord(save, report, reports, ref())))).toBe(isFound)
})

test.each([
  [true, 2],
  [false, 1]
])('whoever has changed something after a lost answer is asked for another one: %s', async (another, made) => {
  // The save is carried out, but neither its answer nor the look after it gets through, which
  // leaves a doubt behind for the second call.
  fates = { [save]: ['lost'], [list]: ['answered', 'cut'] }
  const doubt = ref<RecordDoubt>()
  const reports = listOf(list, { ...firstPage, type: 'FROMMY' })
  await outcomeOf(makeRecord(save, report, reports, doubt))
  // A yes makes a second record. After a no the call still ends with a result, but no record is
  // added.
  vi.mocked(confirm).mockResolvedValue(another)
  expect(await outcomeOf(makeRecord(save, { ...report, content: '北门有人摔倒' }, reports, doubt))).toBeTruthy()
  expect(records).toHaveLength(1 + made)
})

/** Whoever has waited for 10 s can turn to something else. */
async function goOn() {
  // One second past the 10 s. The mask has to be up at this point, or there is nothing to leave.
  await vi.advanceTimersByTimeAsync(11_000)
  shownMask.value!.leave()
  await vi.advanceTimersByTimeAsync(100)
  dispatchEvent(new Event('pointerup'))
}

/** The saves hang until the app gives them up, and are carried out so many milliseconds after they were sent. */
function arriveAfter(...times: number[]) {
  // Taken when the helper is called, so it wraps the stub of `beforeEach`. A fate is therefore
  // drawn when a save arrives, not when it is sent.
  const answer = globalThis.fetch
  let posts = 0
  vi.stubGlobal('fetch', (url: string, options: RequestInit) => {
    if (!url.includes(save)) return answer(url, options)
    // The abort signal isn't heeded here: a save arrives even if the app has given it up. A post
    // beyond the given times has no delay and arrives at once.
    return new Promise((resolve) => setTimeout(() => resolve(answer(url, options)), times[posts++]))
  })
  return () => posts
}

test.each([
  ['a slow back end', 16_000],
  ['a phone that holds it through a dead spot', 48_000]
])('whoever goes on and presses again makes no second record: %s', async (_, time) => {
  const countPosts = arriveAfter(time)
  const doubt = ref<RecordDoubt>()
  const reports = listOf(list, { ...firstPage, type: 'FROMMY' })
  const first = makeRecord(save, report, reports, doubt)
  await goOn()
  expect(shownToast.value!.text).toContain('可能已经送达')
  expect(await first).toBeUndefined()
  // The second press comes after about 11 s, so in the slower case it has to hold out for some 37
  // s more until the record shows in the list, without a post of its own.
  expect(await outcomeOf(makeRecord(save, report, reports, doubt))).toBeTruthy()
  expect(countPosts()).toBe(1)
  expect(records).toHaveLength(2)
})

test('what a browser breaks off when it leaves the page may arrive as long as anything else', async () => {
  const answer = globalThis.fetch
  const doubt = ref<RecordDoubt>()
  vi.stubGlobal('fetch', (url: string, options: RequestInit) => {
    if (url.includes(save)) return Promise.reject(new TypeError())
    // The first look is answered; once there is a doubt, the list hangs and can't settle it.
    return doubt.value ? new Promise(() => {}) : answer(url, options)
  })
  void makeRecord(save, report, listOf(list, { ...firstPage, type: 'FROMMY' }), doubt)
  await goOn()
  // `until` is compared with the faked `Date.now()`. As `goOn` has taken 11 s already, the doubt
  // lasts for more than 51 s from the press.
  expect(doubt.value!.until - Date.now()).toBeGreaterThan(40_000)
})

test('nobody waits for more than 25 s, and what they have sent ends by itself', async () => {
  arriveAfter(28_000)
  const made = makeRecord(save, report, listOf(list, { ...firstPage, type: 'FROMMY' }), ref())
  // Nobody leaves the mask here: it is up at 24 s and gone at 26 s, while the save arrives only at
  // 28 s and still gives the call its result.
  await vi.advanceTimersByTimeAsync(24_000)
  expect(shownMask.value).toBeDefined()
  await vi.advanceTimersByTimeAsync(2000)
  expect(shownMask.value).toBeUndefined()
  expect(await outcomeOf(made)).toBeTruthy()
})

test('a record that came late is not taken for the next one, which says the same and got lost', async () => {
  arriveAfter(35_000)
  // The first save arrives after 35 s and is stored. The second has no delay left and is cut, so
  // the list shows two records with its words, the one from `beforeEach` and the late one, and
  // neither may count as its own.
  fates = { [save]: ['answered', 'cut'] }
  const reports = listOf(list, { ...firstPage, type: 'FROMMY' })
  expect(await outcomeOf(makeRecord(save, report, reports, ref()))).toBeTruthy()
  expect(await outcomeOf(makeRecord(save, report, reports, ref()))).toBeUndefined()
})

test.each([
  ['旧的说法', 14_000, 1],
  ['新的说法', 70_000, 3]
])('what a phone has held of a record doesn’t undo what is saved of it later: %s, %i', async (content, time, posts) => {
  // The first save is held for `time`, later ones arrive at once. With the same words the second
  // call needs no post. With new words it sends its own, and when the old save overwrites them
  // after 70 s, a third post has to put them back.
  const countPosts = arriveAfter(time, 0)
  const { id } = records[0]!
  const first = changeRecord(save, { ...report, id, content: '旧的说法' })
  await goOn()
  expect(await first).toBeUndefined()
  expect(await outcomeOf(changeRecord(save, { ...report, id, content }))).toBeTruthy()
  await vi.advanceTimersByTimeAsync(time)
  expect(records).toMatchObject([{ id, content }])
  expect(countPosts()).toBe(posts)
})

test('what a phone has held of a ticket doesn’t undo what is saved of it later, whatever else was saved since', async () => {
  const path = 'api/app/work/workOrderHandleNewApi/saveFinish'
  const remarks: Record<string, string> = {}
  const times = [40_000]
  vi.stubGlobal('fetch', async (_: string, { body }: { body: string }) => {
    // The wait comes before the remark is stored, so remarks overwrite each other in the order of
    // arrival. Only the first request is held; the others find `times` empty.
    await new Promise((resolve) => setTimeout(resolve, times.shift() ?? 0))
    const { workOrderId, handleRemark } = JSON.parse(body) as Takes<typeof path>
    remarks[workOrderId] = handleRemark
    return Response.json({ code: 0, data: null })
  })
  const keep = (workOrderId: string, handleRemark: string) =>
    postResult(path, { workOrderId, handleRemark, handleReason: '', handleImage: '' }, { masked: 'saving' })
  void keep('1', '旧的说法')
  await goOn()
  await outcomeOf(keep('1', '新的说法'))
  // Saving ticket 2 in between must not make the app forget that an old remark for ticket 1 is
  // still on its way.
  await outcomeOf(keep('2', '另一张单'))
  await vi.advanceTimersByTimeAsync(40_000)
  expect(remarks).toEqual({ 1: '新的说法', 2: '另一张单' })
})

test('nothing goes out in the name of whoever signs in while a list hangs', async () => {
  const answer = globalThis.fetch
  vi.stubGlobal('fetch', (url: string, options: RequestInit) =>
    url.includes(save) ? answer(url, options) : new Promise(() => {})
  )
  // The save waits for a look at the list, which hangs. When the user changes after 5 s, the call
  // has to end without sending anything.
  const made = makeRecord(save, report, listOf(list, { ...firstPage, type: 'FROMMY' }), ref())
  await vi.advanceTimersByTimeAsync(5000)
  userId.value = '9'
  expect(await outcomeOf(made)).toBeUndefined()
  expect(sent).toHaveLength(0)
})

test('a step whose answer got lost is looked for before it is taken once more', async () => {
  const step = 'api/app/handover/onDutyLogApi/delete'
  let taken = 0
  vi.stubGlobal('fetch', () => {
    taken += 1
    return Promise.reject(new TypeError())
  })
  let canLook = false
  const look = {
    // The first look fails and leaves the step open. The second finds `taken` at 1, so the step
    // counts as done and isn't sent again.
    find: () => Promise.resolve(canLook ? { data: taken } : ({ error: true, msg: '', lost: true } as const)),
    isDone: (count: number) => count > 0
  }
  expect(await outcomeOf(postOnce(step, { id: '1' }, look))).toBeUndefined()
  canLook = true
  expect(await outcomeOf(postOnce(step, { id: '1' }, look))).toBeTruthy()
  expect(taken).toBe(1)
})

test('a refusal is no colleague’s work where an earlier try has come after all', async () => {
  const step = 'api/app/handover/onDutyLogApi/delete'
  let isDone = false
  vi.stubGlobal('fetch', () =>
    isDone ? Promise.resolve(Response.json({ error: true, msg: '已处理' })) : Promise.reject(new TypeError())
  )
  const look = {
    find: () => Promise.resolve({ data: isDone }),
    isDone: (state: boolean) => state,
    isOpen: (state: boolean) => !state
  }
  expect(await outcomeOf(postOnce(step, { id: '2' }, look))).toBeUndefined()
  // From here on the back end refuses the step as already done. As the first try ended without an
  // answer, the call has to count as a success all the same.
  isDone = true
  expect(await outcomeOf(postOnce(step, { id: '2' }, look))).toBeTruthy()
})

test.each([
  ['listed first', ['1', '2'], false],
  ['on a later page', ['2', '3', '4', '1'], false],
  ['nowhere', ['2', '3', '4'], true]
])('whether something is deleted that is %s', async (_, ids, verdict) => {
  const rows = ids.map((id) => ({ id }))
  // Two rows a page, counted from 1: page 2 is `slice(2, 4)`. Id 1 in fourth place is thus missing
  // from the first page, which alone would wrongly pass for deleted.
  const inPages = whenGone('1', ({ pageNumber }) => Promise.resolve({ data: rows.slice(2 * pageNumber - 2, 2 * pageNumber) }))
  const atOnce = whenGone('1', () => Promise.resolve({ data: { content: rows } }))
  for (const { find, isDone } of [inPages, atOnce]) {
    const reply = await find({})
    expect(reply && !reply.error && reply.data && isDone(reply.data)).toBe(verdict)
  }
})

const place = { latitude: 30.148, longitude: 118.17 }

// There are three verdicts. A latitude of 30.1481 still matches 30.148, while 30.149 is another
// place. Where the plate agrees but the mileage doesn't, the answer is neither yes nor no.
test.each<[string, object, object, ReturnType<typeof says>]>([
  ['the same, however it is written', { name: ' 3', time: '2027-01-02' }, { name: 3, time: '2027-01-02 10:45' }, true],
  ['another name', { name: '垃圾桶' }, { name: '长椅' }, false],
  ['a rounded position', { name: '垃圾桶', ...place }, { name: '垃圾桶', latitude: '30.1481', longitude: '118.1700' }, true],
  ['another place', { name: '垃圾桶', ...place }, { name: '垃圾桶', ...place, latitude: 30.149 }, false],
  ['what was left empty', { name: '垃圾桶', number: '' }, { name: '垃圾桶', number: 0 }, true],
  ['only in part', { plate: '皖J12345', mileage: '200' }, { plate: '皖J12345', mileage: '100' }, 'untold'],
  ['nothing in common', { name: '垃圾桶' }, { title: '垃圾桶' }, 'untold']
])('what was sent and a record compare: %s', (_, sent, record, verdict) => {
  // The record goes first, the other way round than in the table.
  expect(says(record, sent)).toBe(verdict)
})

test('a password isn’t kept, and counts as it was typed last', async () => {
  fates = { [save]: ['lost'], [list]: ['answered', 'cut'] }
  const doubt = ref<RecordDoubt>()
  const reports = listOf(list, { ...firstPage, type: 'FROMMY' })
  const camera = (password: string) => ({ ...report, content: '摄像头', password })
  await outcomeOf(makeRecord(save, camera('first'), reports, doubt))
  expect(JSON.stringify(doubt.value)).not.toContain('first')
  expect(await outcomeOf(makeRecord(save, camera('second'), reports, doubt))).toBeTruthy()
  // If the app were content with finding the first record, the last save would still carry the
  // first password.
  expect(sent.at(-1)).toMatchObject({ id: records[0]!.id, password: 'second' })
})
