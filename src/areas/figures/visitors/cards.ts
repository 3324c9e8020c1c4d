import type { Bar } from '@/components/charts/Bars.vue'
import { formatCount, formatRatio } from '@/core/numbers'
import type { Received } from '@/core/operations'
import type { PeriodType } from '@/core/periods'
import { changeOf, changeSince } from '@/shared/figures/changes'
import type { FigureCard, FigureTable } from '@/shared/figures/figures'
import type { PlaceVisits } from './api'

/** Cities, and by how much more or fewer came from each. Nothing stands where it is the same. */
export const cityTable = (
  type: PeriodType,
  cities: readonly Received<PlaceVisits>[] = [],
  open?: (city: Received<PlaceVisits>) => unknown
): FigureTable => ({
  heads: ['城市名称', '人次', changeSince(type, '').since!, '占比'],
  rows: cities.map((city) => ({
    cells: [
      city.name,
      city.value,
      Number(city.yoy) ? changeOf(formatRatio(city.yoy, 100, 2)) : '',
      formatRatio(city.proportion, 100, 2)
    ],
    open: open && (() => open(city))
  }))
})

/** Age groups, and which part of each are men and women. */
export const ageBars = (groups: readonly (Bar & { men?: number; women?: number })[]): FigureCard['bars'] => ({
  names: ['男', '女'],
  unit: '人',
  bars: groups.map(({ men = 0, women = 0, ...group }) => {
    const [share = 0, rest = 0] = group.split ?? []
    const [ofMen, ofWomen] = [share, rest].map((part) => formatRatio(part, 100, 0))
    const detail = `男：${formatCount(men)}人 ${ofMen}；女：${formatCount(women)}人 ${ofWomen}`
    return { ...group, detail }
  })
})
