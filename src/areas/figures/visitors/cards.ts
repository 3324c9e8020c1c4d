import type { Bar } from '@/components/charts/Bars.vue'
import type { Received } from '@/core/operations'
import type { PeriodType } from '@/core/periods'
import { changeSince } from '@/shared/figures/changes'
import type { FigureCard, FigureTable } from '@/shared/figures/figures'
import type { PlaceVisits } from './api'

type Place = Received<Omit<PlaceVisits, 'adCode'>>

interface TableLook<AnyPlace> {
  /** What the places are. */
  head?: string
  /** How many are shown until the user wants more. */
  first?: number
  /** Of the change. */
  decimals?: number
  open?: (place: AnyPlace) => unknown
}

export const placeTable = <AnyPlace extends Place>(
  type: PeriodType,
  places: readonly AnyPlace[] = [],
  { head = '城市名称', first, decimals = 2, open }: TableLook<AnyPlace> = {}
): FigureTable => ({
  heads: [head, '人次', changeSince(type, '').since!, '占比'],
  rows: places.map((place) => ({
    cells: [
      place.name,
      place.value,
      changeSince(type, place.yoy?.toFixed(decimals)),
      `${(place.proportion ?? 0).toFixed(2)}%`
    ],
    open: open && (() => open(place))
  })),
  first
})

/** Age groups, and which part of each are men and women. */
export const ageBars = (groups: readonly (Bar & { men?: number; women?: number })[]): FigureCard => ({
  bars: {
    names: ['男', '女'],
    unit: '人',
    bars: groups.map(({ men = 0, women = 0, ...group }) => ({ ...group, detail: `男:${men}人；女:${women}人` }))
  }
})
