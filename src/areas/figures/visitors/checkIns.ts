/*
 * Shows how many visitors each scenic spot received in a period. The period starts from what the
 * page was opened with and can be changed afterwards; each answer gives a headline, a figure for
 * each spot and stacked curves. Figures stay in persons, while the curves of months and years are
 * scaled down.
 */
import { usePageQuery } from '@/core/navigation'
import { sumOf } from '@/core/numbers'
import type { PeriodType } from '@/core/periods'
import { readJson } from '@/core/text'
import { changeSince } from '@/shared/figures/changes'
import { usePeriod } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'

/** Months and years are told in tens of thousands. */
const countIn = (type: PeriodType, visitors: number | undefined) =>
  visitors && (type === 'day' ? visitors : (visitors / 10_000).toFixed(2))

/** Which part of the visitors the scenic spots have in a period. */
export default figures(() => {
  // The query carries its values as JSON in one text. If nothing can be read from it, the page
  // begins with days and without a given time.
  const { type = 'day', time } = readJson(usePageQuery<'pages/index/workList/BI/scenic/details'>().params) ?? {}
  // The computed key files the time under its own type: opened with 'month', the period gets {
  // month: time } and no start for the other types.
  const period = usePeriod(undefined, type, { [type]: time })

  // Each figure adds up one field over all items, as dict says: avl values of 200 and 300 make 500
  // for the spot with that field. The curves name their spots themselves and don't depend on dict.
  // Their unit has to follow the same test as countIn: 123456 visitors stay as they are for a day
  // but become '12.35' for a month, and would mislead under the wrong unit. Zero and undefined
  // pass countIn unchanged.
  return {
    title: '景区接待数据分析',
    period,
    sections: [
      section(
        '景点检票入园分析',
        'api/app/statistics/ticketingApi/getCheckEcharts',
        () => ({ time: period.time, type: period.type }),
        ({ total, trend, items = [], dict = [] }, { type }) => [
          {
            headline: { value: total, unit: '人', change: changeSince(type, trend?.ratio, trend?.upOrDown === 'DOWN') },
            figures: dict.map(({ name, field }) => persons(name, field && sumOf(items.map((item) => item[field])))),
            curves: {
              look: 'stack',
              steps: items.map(({ dataTime = '' }) => dataTime),
              series: [
                { name: 'Ashvale', data: items.map(({ avl }) => countIn(type, avl)) },
                { name: 'Brenmoor', data: items.map(({ bmr }) => countIn(type, bmr)) },
                { name: 'Corwith', data: items.map(({ cwh }) => countIn(type, cwh)) }
              ],
              unit: type === 'day' ? '人' : '万人'
            }
          }
        ]
      )
    ]
  }
})
