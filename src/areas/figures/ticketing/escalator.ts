/*
 * Shows the tickets sold and checked today at the large escalator, the sales of a month of days,
 * and how sales split into one-way and return. Three sections ask without parameters; the last one
 * follows the range chosen on it. A tap on a day of the trend leads to that day's own page.
 */
import { usePage } from '@/core/page'
import { useOption } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'
import { dayTrend, escalatorChange, escalatorRing } from './cards'

/** Tickets of the large escalator. */
export default figures(() => {
  const { openPage } = usePage()
  // The ids are sent to the back end as they are, so they must stay among the types that the sales
  // analysis accepts.
  const range = useOption([
    { id: 'day', name: '今日' },
    { id: 'sevenDay', name: '近7日' },
    { id: 'month', name: '本月' }
  ])

  // The trend's lists have other names here than for tickets and buses and are renamed, so that
  // dayTrend can read them. The range goes into the last section twice: its value into the
  // question, and the choice itself into the options. Sales and checks both carry ratio and
  // upOrDown, which is all that escalatorChange reads; any direction but 'UP' therefore shows as a
  // fall, an absent one included.
  return {
    title: '大扶梯统计',
    dated: true,
    sections: [
      section(
        '今日售票',
        'api/app/statistics/bi/escalator/dayEscalatorSalesData',
        () => ({}),
        (sales) => [
          {
            headline: { value: sales.total, unit: '人', change: escalatorChange(sales) },
            figures: [persons('单程', sales.oneTrip), persons('双程', sales.roundTrip)]
          }
        ]
      ),
      section(
        '今日检票',
        'api/app/statistics/bi/escalator/dayEscalatorCheckData',
        () => ({}),
        (checks) => [
          {
            headline: { value: checks.todayTotal, unit: '人', change: escalatorChange(checks) },
            figures: [
              persons('单程', checks.oneTripTotal),
              persons('双程', checks.roundTripTotal),
              persons('仅上程', checks.upside),
              persons('仅下程', checks.downside)
            ]
          }
        ]
      ),
      section(
        '近30天的销售趋势',
        'api/app/statistics/bi/escalator/thirtyDayData',
        () => ({}),
        ({ timeList: timeNode, dataList: timeNodeData }) => [
          dayTrend({ timeNode, timeNodeData }, (category) => openPage('/pages/index/workList/BI/ladder/details', { category }))
        ]
      ),
      section(
        '大扶梯销售分析',
        'api/app/statistics/escalator/salesAnalysis',
        () => ({ type: range.value }),
        (sales) => [{ ring: escalatorRing(sales, '售票(人)') }],
        { option: range }
      )
    ]
  }
})
