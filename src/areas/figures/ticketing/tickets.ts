import { formatCount } from '@/components/charts/numbers'
import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { usePeriod } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'
import { dayTrend, slotColumns } from './cards'

/** How park tickets are booked and sold. */
export default figures(() => {
  const { push } = usePage()
  const slots = usePeriod()

  /** What a period's sales are made of. */
  function shares(title: string, operation: 'getTouristsProportion' | 'getTicketCountClientnameOtaType') {
    const period = usePeriod()
    return section(
      `api/app/statistics/bi/ticketingApi/${operation}`,
      () => ({ time: period.time, type: period.type }),
      ({ totalNum, percent, compared, items }, { type }) => [
        { figures: [persons('总数', totalNum, changeSince(type, percent, compared === 'down'))] },
        { ring: { parts: items, total: totalNum, caption: '总数', unit: '人' } }
      ],
      { title, period }
    )
  }

  return {
    title: '票务数据',
    dated: true,
    sections: [
      section(
        'api/app/statistics/bi/ticketingApi/getTicketParkStockTimeEcharts',
        () => ({ time: slots.time, type: slots.type }),
        ({ trend, lists = [] }, { type }) => [
          {
            figures: [persons('预约人数', trend?.total, changeSince(type, trend?.ratio, trend?.upOrDown === 'DOWN'))]
          },
          ...lists.map((group) => ({
            ...slotColumns(
              '各时段预约人数',
              group.map(({ datatime = '' }) => datatime),
              group.map(({ total }) => Number(total ?? 0))
            ),
            note: `总计${formatCount(group.reduce((sum, { total }) => sum + Number(total ?? 0), 0))}人`
          }))
        ],
        { title: '门票预约时段分析', period: slots }
      ),
      shares('门票销售团散比', 'getTouristsProportion'),
      shares('旅行社/OTA销售占比', 'getTicketCountClientnameOtaType'),
      section(
        'api/app/statistics/bi/ticketingApi/thirtyDayAppointment',
        () => ({}),
        ({ timeNode, timeNodeData }) => [
          dayTrend('近30天预约人数趋势', timeNode, timeNodeData, (category) =>
            push('stats_tourist_details', { category })
          )
        ]
      ),
      section(
        'api/app/statistics/bi/ticketingApi/expectTomorrowCheckInAndTimeNode',
        () => ({}),
        (tomorrow) => [
          { counter: { name: '明日预约入园人数', value: tomorrow.totalCount, unit: '人', cells: 5 } },
          slotColumns('明日各时段预约人数', tomorrow.timeNode, tomorrow.timeNodeData)
        ]
      )
    ]
  }
})
