/*
 * Checks what the app keeps for its user: long lists, single values and the drafts of forms. The
 * tests of lists and values write through one call and read through another with the same name, or
 * look at the raw keys, to see what a later caller finds. The tests of drafts go through openForm,
 * which mounts a small app whose form arrives late, and they switch userId to see whose draft
 * comes back.
 */
import { createApp, h, nextTick, reactive, ref, shallowRef } from 'vue'
import { expect, test, vi } from 'vitest'
import { dropForgotten, useDraft } from '@/core/drafts'
import { userId } from '@/core/session'
import { createScroller, providePage } from '@/platform/pages'
import { isPhoneFull, storedList, storedRef } from '@/platform/storage'

test('a long list comes back whole without what was dropped, and only its last part is written anew', () => {
  const numbers = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => from + index)
  const kept = () => storedList<number>('track').items
  const track = storedList<number>('track')
  numbers(0, 250).forEach(track.add)
  expect(kept()).toEqual(numbers(0, 250))
  expect(JSON.parse(sessionStorage.getItem('track.0')!)).toHaveLength(100)

  // 99 and 31 make 130. After the first call entry 99 still needs the first part of 100; after the
  // second nothing in it is needed, so its key must be gone, while the next part has lost only 30
  // of its entries.
  track.dropFirst(99)
  track.dropFirst(31)
  track.add(250)
  expect(kept()).toEqual(numbers(130, 251))
  expect(sessionStorage.getItem('track.0')).toBeNull()

  const later = storedList<number>('track')
  // Counts from what is left, not from the first entry ever added: of 130 to 250, which are 121
  // entries, only 250 remains.
  later.dropFirst(120)
  later.add(251)
  expect(kept()).toEqual([250, 251])
  numbers(252, 500).forEach(later.add)
  storedList<number>('track').clear()
  expect(Object.keys(sessionStorage).filter((key) => key.startsWith('track'))).toEqual([])
})

test('a list that finds the storage full comes back without its end, and goes on once there is room', () => {
  const track = storedList<string>('way')
  const full = vi.spyOn(console, 'error').mockImplementation(() => {})
  const setItem = vi.spyOn(sessionStorage, 'setItem')
  for (let point = 0; point < 230; point++) {
    // The point is added after these checks, so 0 to 149 are stored and 150 is the first to fail.
    // The throw has to be caught inside add, or the test would end here. From 225 on, writing must
    // also make up for 150 to 224.
    if (point === 150) setItem.mockImplementation(() => expect.fail('full'))
    if (point === 220) expect(storedList('way').items).toHaveLength(150)
    if (point === 225) setItem.mockRestore()
    track.add(`${point}`)
  }
  expect(full).toHaveBeenCalled()
  expect(storedList('way').items).toEqual(track.items)
})

test('answers that can be asked for again make room for what the user has done', () => {
  storedRef('answers', { replaceable: true }).value = 'long'
  // Taken before the spy is in place; otherwise the mock below would call itself.
  const write = sessionStorage.setItem.bind(sessionStorage)
  const setItem = vi.spyOn(sessionStorage, 'setItem')
  // The storage counts as full for as long as the answers are in it, so the message gets through
  // only if they are removed and the write is tried again.
  setItem.mockImplementation((key, text) => (sessionStorage.getItem('answers') ? expect.fail('full') : write(key, text)))
  storedRef('message').value = 'help'
  expect([sessionStorage.getItem('message'), isPhoneFull.value]).toEqual(['"help"', false])

  vi.spyOn(console, 'error').mockImplementation(() => {})
  setItem.mockImplementation(() => expect.fail('full'))
  storedRef('message').value = 'help me'
  expect(isPhoneFull.value).toBe(true)
  setItem.mockRestore()
  storedRef('message').value = 'help us'
  expect(isPhoneFull.value).toBe(false)
})

/** A page whose form takes its time to load, with a line that is drawn. */
async function openForm() {
  const page = document.createElement('section')
  const points = shallowRef<readonly number[]>([])
  const form = shallowRef<{ kind: string; points: readonly number[] }>()
  let forget = () => {}
  const Form = { setup: () => (({ forget } = useDraft('line', () => form.value)), () => null) }
  const app = createApp({
    setup() {
      providePage(
        { scroller: createScroller(), backHandlers: new Set(), notes: {} } as Parameters<typeof providePage>[0],
        ref(page)
      )
      return () => h(Form)
    }
  })
  app.mount(page)
  // The ref inside the reactive object is unwrapped: what a draft puts into form.points ends up in
  // points.value, and a change of points is a change of the form.
  form.value = reactive({ kind: '', points })
  await nextTick()
  return { app, page, form: form.value, points, forget: () => forget() }
}

test('a draft holds what its own user has done, and not what rows show by themselves', async () => {
  userId.value = '1'
  const first = await openForm()
  first.form.kind = 'preset'
  await nextTick()
  first.app.unmount()
  expect(sessionStorage.getItem('line')).toBeNull()

  const second = await openForm()
  second.form.kind = 'preset'
  // A touch on the page is what tells the user's changes from those a form makes by itself. The
  // first form had none, so nothing was stored.
  second.page.dispatchEvent(new Event('pointerdown'))
  second.points.value = [1, 2]
  await nextTick()
  second.app.unmount()
  userId.value = '2'
  expect((await openForm()).form.points).toEqual([])
  userId.value = '1'
  const third = await openForm()
  expect(third.points.value).toEqual([1, 2])
  third.forget()
  expect((await openForm()).form).toEqual({ kind: '', points: [] })
})

test('what somebody hasn’t come back to for 30 days goes, whatever others have written there since', async () => {
  const write = async (user: string, ...points: number[]) => {
    userId.value = user
    const { app, page, points: line } = await openForm()
    page.dispatchEvent(new Event('pointerdown'))
    line.value = points
    await nextTick()
    app.unmount()
  }
  vi.useFakeTimers({ toFake: ['Date'] })
  await write('1', 1, 2)
  vi.advanceTimersByTime(20 * 24 * 3_600_000)
  await write('2', 3)
  vi.advanceTimersByTime(11 * 24 * 3_600_000)
  // By now 31 days have passed for user 1 and 11 for user 2. Both wrote under the same name, so
  // the age has to be kept for each user.
  dropForgotten()
  vi.useRealTimers()
  expect((await openForm()).points.value).toEqual([3])
  userId.value = '1'
  expect((await openForm()).points.value).toEqual([])
})
