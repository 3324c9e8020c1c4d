/*
 * Turns answers about tickets, buses and the escalator into parts of cards. The functions keep no
 * state, so pages can share them freely; the caller decides what a tap does.
 */
import { formatRatio } from '@/core/numbers'
import type { Answers, Received } from '@/core/operations'
import { changeSince } from '@/shared/figures/changes'
import type { FigureCard } from '@/shared/figures/figures'
import type { DayTrend } from './api'

/** A month of days, each of which leads on. */
export const dayTrend = (
  { timeNode: days = [], timeNodeData: data }: Received<DayTrend>,
  open: (day: string) => unknown
): FigureCard => ({
  note: '点击查看当日',
  curves: {
    steps: days.map((day) => day.slice(5)),
    series: [{ data }],
    unit: '人',
    // The labels have lost their year, YYYY-MM-DD having been cut to MM-DD, so the whole day is
    // looked up by its position. Labels and days must therefore keep the same length and order.
    onPick: (step) => open(days[step]!)
  }
})

/** A day has too many time slots for a ring. */
export const slotColumns = (steps?: readonly string[], data?: readonly (number | undefined)[], unit = '人'): FigureCard => ({
  curves: { look: 'columns', steps, series: [{ data }], unit }
})

type EscalatorSales = Received<Answers<'api/app/statistics/escalator/salesAnalysis'>>

/** Whatever isn't said to have risen fell. */
export const escalatorChange = ({ ratio = '0%', upOrDown }: { ratio?: string; upOrDown?: string }) =>
  changeSince('day', ratio, upOrDown !== 'UP')

/**
 * Both parts are measured against the given total, not against their own sum: with 30 one-way
 * tickets of 120 in all, the one-way share is a quarter, whatever the return tickets say.
 */
export function escalatorRing({ total, oneTrip, roundTrip }: EscalatorSales, caption?: string): FigureCard['ring'] {
  const partOf = (name: string, value: number | undefined) => ({ name, value, share: formatRatio(value, total, 1) })
  return { parts: [partOf('单程', oneTrip), partOf('双程', roundTrip)], total, caption, unit: '人' }
}
