/*
 * Checks the logic beneath the form rows without a page: how wheels move a wanted date to one that
 * exists and is allowed, how a stored value is matched with its choices, and when a default is
 * filled in.
 */
import { effectScope, nextTick, ref, watch } from 'vue'
import { expect, test } from 'vitest'
import { dateWheels, partsOf, textOf, type DateKind } from '@/components/form/dateParts'
import { choicesOf, useOptions, type Option } from '@/components/form/options'

/**
 * Both ends lie within a month, so the limits must also hold for single days: 1 January 2020
 * becomes 15 March.
 */
const range = ['2020-03-15', '2030-06-20'] as const

// A day that its month lacks falls to the last one, the 28th in 2027 and the 29th in 2028. Dates
// out of range go to the nearer end, and the text keeps only the parts of its kind.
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
  // A wheel can stand only on a value it holds, so each part must occur in its own column.
  columns.forEach((column, index) => expect(column.map(({ value }) => value)).toContain(parts[index]))
})

test.each<Option[]>([
  [
    { value: 1, text: '单次结算' },
    { value: 2, text: '季度结算' }
  ],
  [
    { id: '1', name: '单次结算' },
    { id: '2', name: '季度结算' }
  ]
])('what a record holds is found among its choices, whether numbers or texts are sent: %o', (...options) => {
  const list = { answer: options, outdated: false, unsure: undefined, failed: false, load: () => Promise.resolve(undefined) }
  // Text and number are each tried against choices with numbers and with texts, so all four
  // pairings must match.
  for (const held of ['2', 2]) {
    const { entries, chosen } = useOptions(
      ref<unknown>(held),
      () => choicesOf(list, { id: '2', name: '季度结算' }).answer,
      () => false
    )
    expect(chosen.value?.text).toBe('季度结算')
    // choicesOf is also handed the choice with id '2'. A length of 2 shows that it isn't listed a
    // second time, even beside the number 2.
    expect(entries.value).toHaveLength(2)
  }
})

test('a list that arrives late brings its default once, and leaves what the page has set', async () => {
  const options = ref<Option[]>([])
  const empty = ref('')
  const set = ref('of old')
  const reports: string[] = []
  // Outside a component nothing would end the watchers, so they are gathered here and stopped at
  // the end.
  const scope = effectScope()
  scope.run(() => {
    // Reports at every single write, so a default that was set twice would show as two entries.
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
  // The empty field takes the first choice, by its id. The other keeps 'of old', though no choice
  // has that value.
  expect(reports).toEqual(['A,of old'])
  scope.stop()
})
