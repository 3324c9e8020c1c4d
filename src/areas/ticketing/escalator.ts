/*
 * Describes a page of escalator tickets: today's sales, today's checks, the trend of the last
 * thirty days and an analysis of sales. Each section has its own request, and its reply is turned
 * into cards. The first three ask without parameters; the last asks for the range chosen in its
 * own option.
 */
import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { useOption } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { dayTrend, escalatorRing } from './cards'

/** Tickets of the large escalator. */
export default figures(() => {
  const { push } = usePage()
  // The `id` is what the back end gets as `type`, the `name` what the user reads: 近7日 is asked for
  // as `sevenDay`. Changing an `id` therefore changes the request.
  const range = useOption([
    { id: 'day', name: '今日' },
    { id: 'sevenDay', name: '近7日' },
    { id: 'month', name: '本月' }
  ])

  // In both of today's cards the last argument of `changeSince` is true for whatever isn't 'UP', a
  // missing direction included. The range belongs to the analysis alone and leaves today's figures
  // and the trend as they are. A category picked in the trend goes along to the details page.
  return {
    title: '大扶梯统计',
    dated: true,
    sections: [
      section('api/app/statistics/bi/escalator/dayEscalatorSalesData', () => ({}), (sales) => [
        {
          title: '今日售票',
          figures: [
            { name: '售票', value: sales.total, unit: '人', change: changeSince('day', sales.ratio, sales.upOrDown !== 'UP') },
            { name: '单程', value: sales.oneTrip, unit: '人' },
            { name: '双程', value: sales.roundTrip, unit: '人' }
          ]
        }
      ]),
      section('api/app/statistics/bi/escalator/dayEscalatorCheckData', () => ({}), (checks) => [
        {
          title: '今日检票',
          figures: [
            { name: '检票', value: checks.todayTotal, unit: '人', change: changeSince('day', checks.ratio, checks.upOrDown !== 'UP') },
            { name: '单程', value: checks.oneTripTotal, unit: '人' },
            { name: '双程', value: checks.roundTripTotal, unit: '人' },
            { name: '仅上程', value: checks.upside, unit: '人' },
            { name: '仅下程', value: checks.downside, unit: '人' }
          ]
        }
      ]),
      section('api/app/statistics/bi/escalator/thirtyDayData', () => ({}), ({ timeList, dataList }) => [
        dayTrend('近30天的销售趋势', timeList, dataList, (category) => push('BI_ladder_details', { category }))
      ]),
      section('api/app/statistics/escalator/salesAnalysis', () => ({ type: range.value }), (sales) => [escalatorRing(sales)], {
        title: '大扶梯销售分析',
        option: range
      })
    ]
  }
})
