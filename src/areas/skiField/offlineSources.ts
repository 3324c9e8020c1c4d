/*
 * Describes a table of where visitors came from, which unfolds from province to city to district.
 * `ask` fetches the rows of a level, `toRow` makes them into table rows, and a row that can unfold
 * calls `ask` again for those below it. The codes of the places around are handed down on the way,
 * so that a row at any depth can open its visitors.
 */
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { postResult } from '@/core/requests'
import { useDays } from '@/shared/figures/choices'
import { figures, sectionOf, type TableRow } from '@/shared/figures/figures'
import type { SourceLevel, SourceRow } from './api'
import { useSkiField } from './skiDay'

/**
 * Level 3 has no entry, which ends the unfolding: '1' gives '2', '2' gives '3', '3' gives
 * undefined.
 */
const below: Partial<Record<SourceLevel, SourceLevel>> = { '1': '2', '2': '3' }

/** The provinces, cities and districts that a ski field's visitors came from, and behind each the visitors. */
export default figures(() => {
  const { openPage } = usePage()
  const { days, choices } = useDays()
  const skiField = useSkiField()
  const question = () => ({ beginDate: days.startDate, endDate: days.endDate, merchantId: skiField.value })

  // Without `inner` it asks for the provinces, whose rows are then made with level '1'.
  const ask = (inner?: { level: SourceLevel; code?: string }) =>
    postResult('api/open/data/snow/queryTouristSource', { ...question(), ...inner })

  function toRow(row: Received<SourceRow>, level: SourceLevel, around: object = {}): TableRow {
    const { provinceCode, cityCode, areaCode, province, count = 0, proportion, subLevel } = row
    // Codes that are missing or empty are left out, so they don't overwrite one from `around`: a
    // city's row without a province code keeps that of the province it was unfolded from.
    const place = { ...around, ...(provinceCode && { provinceCode }), ...(cityCode && { cityCode }), ...(areaCode && { areaCode }) }
    const inner = below[level]

    async function askBelow() {
      // `inner!` holds because `askBelow` is offered just where `inner` exists. A city's row asks
      // with the city's code, a province's row, which has none, with the province's.
      const rows = (await ask({ level: inner!, code: cityCode ?? provinceCode }))?.data?.list
      return rows?.map((row) => toRow(row, inner!, place))
    }

    return {
      cells: [province, count, proportion, '查看'],
      // Dates and ski field are read at the tap, while the place is fixed when the row is made.
      open: () =>
        openPage('/pages/index/workList/BI/touristSource/outlineTourist/outlineDetail', {
          optionParam: { ...question(), ...place, level }
        }),
      rows: subLevel && inner ? askBelow : undefined
    }
  }

  return {
    title: '游客来源',
    choices: [...choices, skiField],
    sections: [
      sectionOf(question, ask, ({ list = [] }) => [
        {
          title: '游客来源分析',
          table: { heads: ['来源省', '人数', '占比', '详情'], rows: list.map((row) => toRow(row, '1')) }
        }
      ])
    ]
  }
})
