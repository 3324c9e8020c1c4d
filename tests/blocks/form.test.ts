import { effectScope, nextTick, ref, watch } from 'vue'
import { expect, test } from 'vitest'
import { dateWheels, partsOf, textOf, type DateKind } from '@/components/form/dateParts'
import { useOptions, type Option } from '@/components/form/options'

const range = ['2020-03-15', '2030-06-20'] as const

test.each<[DateKind, wanted: string, reached: string]>([
  ['day', '2027-02-31', '2027-02-28'],
  ['day', '2028-02-31', '2028-02-29'],
  ['day', '2020-01-01', '2020-03-15'],
  ['day', '2030-06-30', '2030-06-20'],
  ['year', '2027-05-01', '2027'],
  ['month', '2030-12', '2030-06'],
  ['minute', '2030-06-20 23:59:59', '2030-06-20 23:59']
])('a %s wheel sent to %s stands at %s', (kind, wanted, reached) => {
  const { parts, columns } = dateWheels(kind, partsOf(kind, wanted), ...range)
  expect(textOf(kind, parts)).toBe(reached)
  columns.forEach((column, index) => expect(column.map(({ value }) => value)).toContain(parts[index]))
})

test('a list that arrives late brings its default once, and leaves what the page has set', async () => {
  const options = ref<Option[]>([])
  const empty = ref('')
  const set = ref('of old')
  const reports: string[] = []
  const scope = effectScope()
  scope.run(() => {
    watch([empty, set], (values) => reports.push(values.join()), { flush: 'sync' })
    useOptions(
      empty,
      () => options.value,
      () => true
    )
    useOptions(
      set,
      () => options.value,
      () => true
    )
  })
  options.value = [
    { id: 'A', name: 'First' },
    { value: 'B', text: 'Second' }
  ]
  await nextTick()
  expect(reports).toEqual(['A,of old'])
  scope.stop()
})
