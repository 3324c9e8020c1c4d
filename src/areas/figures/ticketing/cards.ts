import { formatRatio } from '@/components/charts/numbers'
import type { Answers, Received } from '@/core/operations'
import type { FigureCard } from '@/shared/figures/figures'

/** A month of days. A tap on one tells which it was. */
export const dayTrend = (
  title: string,
  days: readonly string[] = [],
  data: readonly number[] | undefined,
  open: (day: string) => unknown
): FigureCard => ({
  title,
  curves: {
    steps: days.map((day) => day.slice(5)),
    series: [{ data }],
    unit: '人',
    onPick: (step) => days[step] && open(days[step])
  }
})

/** A day has too many time slots for a ring. */
export const slotColumns = (
  title: string,
  steps?: readonly string[],
  data?: readonly (number | undefined)[],
  unit = '人'
): FigureCard => ({
  title,
  curves: { look: 'columns', steps, series: [{ data }], unit }
})

export const slotShares = (slots: readonly string[] = [], data: readonly number[] = []): FigureCard => {
  const total = data.reduce((sum, count) => sum + count, 0)
  const bars = slots.map((name, slot) => ({ name, value: data[slot], share: formatRatio(data[slot], total) }))
  return { title: '各时段预约人数占比', bars: { bars, unit: '人' } }
}

type EscalatorSales = Received<Answers<'api/app/statistics/escalator/salesAnalysis'>>

export const escalatorRing = ({ total, oneTrip, roundTrip }: EscalatorSales): FigureCard => ({
  ring: {
    parts: [
      { name: '单程', value: oneTrip },
      { name: '双程', value: roundTrip }
    ],
    total,
    caption: '售票(人)',
    unit: '人'
  }
})
