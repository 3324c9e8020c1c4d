/*
 * Checks how a form that two people edit is brought together. `mergeForms` compares both versions
 * with the one they began from and calls back where both changed the same value. `useLoadedForm`
 * is tested inside a small mounted app, as it needs a component and a page around it; loading and
 * saving there go against a `stored` value that the test changes in between.
 */
import { createApp, h, ref } from 'vue'
import { expect, test } from 'vitest'
import { mergeForms } from '@/components/form/mergeForms'
import { useLoadedForm } from '@/components/form/useLoadedForm'
import { createScroller, providePage } from '@/platform/pages'

test('people, photos and items are merged one by one, and only what both have changed is asked about', () => {
  const person = (id: string) => ({ id, name: `员工${id}` })
  const item = (key: number, remark: string, images: string[] = []) => ({ key, remark, images })
  const before = {
    title: '晨检',
    people: [person('1'), person('2')],
    items: [item(1, '', ['a']), item(2, '积水'), item(3, '护栏')]
  }
  const mine = {
    title: '晚检',
    people: [person('2'), person('3')],
    items: [item(1, '门锁', ['a', 'b']), item(2, '积水已清'), item(4, '我加的')]
  }
  const theirs = {
    title: '晨检',
    people: [person('1'), person('2'), person('4')],
    items: [item(1, '', ['c']), item(2, '积水较深'), item(3, '护栏松动'), item(5, '他加的')]
  }
  const asked: unknown[] = []
  const merged = mergeForms(before, mine, theirs, (clash) => {
    asked.push(clash)
    return clash.theirs
  })

  // The title and the first remark were changed by me alone, so only the second remark is asked
  // about. Images of the first item go from a to a, b here and to c there: a is out, c and b stay.
  expect(asked).toEqual([{ field: 'items', mine: '积水已清', theirs: '积水较深' }])
  expect(merged).toEqual({
    title: '晚检',
    people: [person('2'), person('4'), person('3')],
    items: [
      item(1, '门锁', ['c', 'b']),
      item(2, '积水较深'),
      // Taken out by one, worked on by the other
      item(3, '护栏松动'),
      item(5, '他加的'),
      item(4, '我加的')
    ]
  })
})

test('while one value is still to be settled, what colleagues correct of the others isn’t undone', async () => {
  let stored = { name: '晨检', place: '北门' }
  let form!: ReturnType<typeof useLoadedForm<typeof stored>>
  // Hands out a copy, so that edits to the answer don't reach `stored`.
  const Form = { setup: () => ((form = useLoadedForm(() => Promise.resolve({ ...stored }))), () => null) }
  const page = { scroller: createScroller() } as Parameters<typeof providePage>[0]
  const App = { setup: () => (providePage(page, ref(document.body)), () => h(Form)) }
  createApp(App).mount(document.createElement('div'))
  await form.load()
  // The name is now changed on both sides and the place only by the colleague, so the next load
  // must take over the place and leave my name.
  form.answer!.name = '晚检'
  stored = { name: '午检', place: '南门' }
  await form.load()
  expect(form.answer).toEqual({ name: '晚检', place: '南门' })

  stored = { name: '晨检', place: '北门' }
  const sent = await form.save({ name: '名称', place: '地点' }, (fields) => Promise.resolve({ ...fields }))
  // The place went back to 北门 after the last load, so saving has to read the stored values once
  // more; the 南门 still in the answer would undo the correction.
  expect(sent).toEqual({ name: '晚检', place: '北门' })
})
