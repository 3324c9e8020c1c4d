/*
 * Shows where visitors came from as a table that opens level by level. The first request brings
 * the provinces; rows further in are requested by the row around them and go through `toRow`
 * again.
 */
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { postResult } from '@/core/requests'
import { useDays } from '@/shared/figures/choices'
import { figures, sectionOf, type TableRow } from '@/shared/figures/figures'
import type { SourceLevel, SourceRow } from './api'
import { useSkiField } from './skiDay'

/**
 * `field` names the code that identifies a row of the level, `inner` the level beneath it. A
 * district has none, which ends the descent.
 */
const levels = {
  '1': { field: 'provinceCode', inner: '2' },
  '2': { field: 'cityCode', inner: '3' },
  '3': { field: 'areaCode', inner: undefined }
} as const

/** The provinces, cities and districts that a ski field's visitors came from, and behind each the visitors. */
export default figures(() => {
  const { openPage } = usePage()
  const { days, choices } = useDays()
  const skiField = useSkiField()
  const question = () => ({ beginDate: days.startDate, endDate: days.endDate, merchantId: skiField.value })

  function toRow(row: Received<SourceRow>, level: SourceLevel, around: object = {}): TableRow {
    const { field, inner } = levels[level]
    const code = row[field]
    // Gathers the codes on the way down, so a district holds all three. A new object for each row
    // keeps siblings apart.
    const place = { ...around, [field]: code }

    async function askBelow() {
      // The level is that of the rows wanted, the code that of the place around them: a province
      // asks for level '2' with its own code.
      const asked = { ...question(), level: inner, code }
      const rows = (await postResult('api/open/data/snow/queryTouristSource', asked))?.data?.list
      return rows?.map((below) => toRow(below, inner!, place))
    }

    return {
      cells: [row.province, row.count ?? 0, row.proportion, '查看'],
      // Here `level` is the row's own, not the one beneath.
      open: () =>
        openPage('/pages/index/workList/BI/touristSource/outlineTourist/outlineDetail', {
          optionParam: { ...question(), ...place, level }
        }),
      rows: row.subLevel && inner ? askBelow : undefined
    }
  }

  return {
    title: '游客来源',
    choices: [...choices, skiField],
    sections: [
      sectionOf(
        '游客来源分析',
        question,
        (asked) => postResult('api/open/data/snow/queryTouristSource', asked),
        ({ list = [] }) => [{ table: { heads: ['来源省', '人数', '占比', '详情'], rows: list.map((row) => toRow(row, '1')) } }]
      )
    ]
  }
})
