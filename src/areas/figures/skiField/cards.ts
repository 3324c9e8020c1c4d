/*
 * Turns counts into figure cards with fixed captions and units. Callers first rename their back
 * end's fields to `name`, `value` and `share`, so the builders needn't know where the numbers came
 * from.
 */
import type { Bar } from '@/components/charts/Bars.vue'
import type { Part } from '@/components/charts/Ring.vue'
import { formatRatio, sumOf } from '@/core/numbers'
import type { FigureCard, TableRow } from '@/shared/figures/figures'

/** The cards of a ski field's day. The app's own back end and the data service fill the same ones. */

export const entries = (total = 0, parts?: readonly Part[]): FigureCard => ({
  ring: { parts, total, caption: '总入园人数', unit: '人' }
})

export const freeTickets = (total = 0, share = '-', parts?: readonly Part[]): FigureCard => ({
  note: `免票${share}`,
  ring: { parts, total, caption: '总计(人)', unit: '人' }
})

/**
 * `slice(5)` cuts the year and its hyphen, so a day written YYYY-MM-DD is labelled MM-DD.
 */
export const freeTicketTrend = (days: readonly { day?: string; count?: number }[]): FigureCard => ({
  curves: {
    steps: days.map(({ day = '' }) => day.slice(5)),
    series: [{ data: days.map(({ count }) => count) }],
    unit: '人'
  }
})

export const genders = (total: number | undefined, parts?: readonly Part[]): FigureCard => ({
  ring: { parts, total, caption: '游客(人)', unit: '人' }
})

/**
 * Shares are taken of the groups' own sum: 30 and 10 are measured against 40. The group is spread
 * last, so a share it brings replaces the computed one.
 */
export function ages(groups: readonly Bar[] = []): FigureCard {
  const total = sumOf(groups.map(({ value }) => value))
  return { bars: { bars: groups.map((group) => ({ share: formatRatio(group.value, total), ...group })), unit: '人' } }
}

export const origin = (inside: Part, outside: Part): FigureCard => ({
  ring: {
    parts: [
      { name: 'Tarvel内', ...inside },
      { name: 'Tarvel外', ...outside }
    ],
    caption: '游客(人)',
    unit: '人'
  }
})

export const provinces = (rows: readonly TableRow[] = [], first?: number): FigureCard => ({
  table: { heads: ['来源省', '人数', '占比'], rows, first }
})
