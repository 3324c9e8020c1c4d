import type { Bar } from '@/components/charts/Bars.vue'
import { formatCount, formatRatio } from '@/components/charts/numbers'
import type { Part } from '@/components/charts/Ring.vue'
import type { FigureCard, TableRow } from '@/shared/figures/figures'

/** The cards of a ski field's day. The app's own back end and the data service fill the same ones. */

export const entries = (total: number | undefined, parts?: readonly Part[]): FigureCard => ({
  title: '今日入园分析',
  note: `总入园人数${formatCount(total ?? 0)}人`,
  ring: { parts, total: total ?? 0, caption: '今日入园', unit: '人' }
})

export const freeTickets = (total: number | undefined, share = '-', parts?: readonly Part[]): FigureCard => ({
  title: '免票分析数据',
  note: `免票${share}`,
  ring: { parts, total: total ?? 0, caption: '总计(人)', unit: '人' }
})

export const freeTicketTrend = (days: readonly { day?: string; count?: number }[]): FigureCard => ({
  title: '近15天免票趋势',
  curves: {
    steps: days.map(({ day = '' }) => day.slice(5)),
    series: [{ data: days.map(({ count }) => count) }],
    unit: '人'
  }
})

export const genders = (parts?: readonly Part[]): FigureCard => ({
  title: '游客画像分析',
  ring: { parts, caption: '游客(人)', unit: '人' }
})

export function ages(groups: readonly Bar[] = []): FigureCard {
  const total = groups.reduce((sum, { value }) => sum + Number(value ?? 0), 0)
  return {
    title: '游客年龄分析',
    bars: { bars: groups.map((group) => ({ share: formatRatio(group.value, total), ...group })), unit: '人' }
  }
}

export const origin = (inside: Part, outside: Part): FigureCard => ({
  title: '游客来源分析',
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
