import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { useOption } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'
import { dayTrend, escalatorRing } from './cards'

/** Tickets of the large escalator. */
export default figures(() => {
  const { push } = usePage()
  const range = useOption([
    { id: 'day', name: '今日' },
    { id: 'sevenDay', name: '近7日' },
    { id: 'month', name: '本月' }
  ])

  return {
    title: '大扶梯统计',
    dated: true,
    sections: [
      section(
        'api/app/statistics/bi/escalator/dayEscalatorSalesData',
        () => ({}),
        (sales) => [
          {
            title: '今日售票',
            figures: [
              persons('售票', sales.total, changeSince('day', sales.ratio, sales.upOrDown !== 'UP')),
              persons('单程', sales.oneTrip),
              persons('双程', sales.roundTrip)
            ]
          }
        ]
      ),
      section(
        'api/app/statistics/bi/escalator/dayEscalatorCheckData',
        () => ({}),
        (checks) => [
          {
            title: '今日检票',
            figures: [
              persons('检票', checks.todayTotal, changeSince('day', checks.ratio, checks.upOrDown !== 'UP')),
              persons('单程', checks.oneTripTotal),
              persons('双程', checks.roundTripTotal),
              persons('仅上程', checks.upside),
              persons('仅下程', checks.downside)
            ]
          }
        ]
      ),
      section(
        'api/app/statistics/bi/escalator/thirtyDayData',
        () => ({}),
        ({ timeList, dataList }) => [
          dayTrend('近30天的销售趋势', timeList, dataList, (category) => push('BI_ladder_details', { category }))
        ]
      ),
      section(
        'api/app/statistics/escalator/salesAnalysis',
        () => ({ type: range.value }),
        (sales) => [escalatorRing(sales)],
        {
          title: '大扶梯销售分析',
          option: range
        }
      )
    ]
  }
})
