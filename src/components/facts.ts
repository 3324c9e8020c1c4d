import { momentWords } from '@/core/dates'
import { formatCount } from '@/core/numbers'
import type { IconName } from './icons/icons'

/** What is known of a record under a label, with its unit, or with an icon and where a tap leads. */
export type Fact = readonly [
  label: string,
  value: string | number | undefined,
  more?: string | { icon: IconName; press?: () => unknown }
]

/** The facts as texts. Those without a value say `blank`, or are left out. */
export const readFacts = (facts: readonly Fact[] = [], blank = '') =>
  facts
    .map(([label, value, more]) => {
      const [unit, link] = typeof more === 'object' ? ['', more] : [more ?? '']
      const text = unit ? formatCount(value) : momentWords(String(value ?? ''))
      return { label, text: (value ?? '') === '' ? blank : `${text}${unit}`, link }
    })
    .filter(({ text }) => text)
