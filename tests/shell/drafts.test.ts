import { createApp, h, nextTick, reactive, ref, shallowRef } from 'vue'
import { expect, test } from 'vitest'
import { useDraft } from '@/core/drafts'
import { userId } from '@/core/session'
import { createScroller, providePage } from '@/platform/pages'
import { storedList } from '@/platform/storage'

test('a long list comes back whole, and only its last part is written anew', () => {
  const track = storedList<number>('track')
  const points = Array.from({ length: 250 }, (_, index) => index)
  points.forEach(track.append)
  expect(storedList<number>('track').read()).toEqual(points)
  const first = sessionStorage.getItem('track.0')!
  expect(JSON.parse(first)).toHaveLength(100)

  const later = storedList<number>('track')
  later.append(250)
  expect(storedList<number>('track').read()).toEqual([...points, 250])
  later.clear()
  expect(storedList<number>('track').read()).toEqual([])
})

/** A page whose form takes its time to load, with a line that is drawn. */
function openForm() {
  const page = document.createElement('section')
  const points = shallowRef<readonly number[]>([])
  const form = shallowRef<{ kind: string; points: readonly number[] }>()
  let forget = () => {}
  const Form = { setup: () => (({ forget } = useDraft('line', () => form.value)), () => null) }
  const app = createApp({
    setup() {
      providePage({ scroller: createScroller(), backHandlers: new Set() } as Parameters<typeof providePage>[0], ref(page))
      return () => h(Form)
    }
  })
  app.mount(page)
  form.value = reactive({ kind: '', points })
  return { app, page, form: form.value, points, forget: () => forget() }
}

test('a draft holds what its own user has done, and not what rows show by themselves', async () => {
  userId.value = '1'
  const first = openForm()
  first.form.kind = 'preset'
  await nextTick()
  first.app.unmount()
  expect(sessionStorage.getItem('line') ?? '{}').toBe('{}')

  const second = openForm()
  second.form.kind = 'preset'
  second.page.dispatchEvent(new Event('pointerdown'))
  second.points.value = [1, 2]
  await nextTick()
  second.app.unmount()
  userId.value = '2'
  expect(openForm().form.points).toEqual([])
  userId.value = '1'
  const third = openForm()
  expect(third.points.value).toEqual([1, 2])
  third.forget()
  expect(openForm().form).toEqual({ kind: '', points: [] })
})
