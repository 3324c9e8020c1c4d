/*
 * Shows how park tickets are booked by time slot, who buys them and through which sellers, the
 * bookings of a month of days, and tomorrow's bookings. The first three sections each have a
 * period of their own, which goes into their question; the other two ask without parameters. A tap
 * on a day of the trend opens that day's time slots.
 */
import { formatCount, sumOf } from '@/core/numbers'
import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { usePeriod } from '@/shared/figures/choices'
import { figures, section, type FigureCard } from '@/shared/figures/figures'
import { dayTrend, slotColumns } from './cards'

/** How park tickets are booked and sold. */
export default figures(() => {
  const { openPage } = usePage()
  const slots = usePeriod()

  /** What a period's sales are made of. */
  function shares(title: string, operation: 'getTouristsProportion' | 'getTicketCountClientnameOtaType') {
    // Made anew at each call, so the two rings built here change their periods independently of
    // each other.
    const period = usePeriod()
    return section(
      title,
      `api/app/statistics/bi/ticketingApi/${operation}`,
      () => ({ time: period.time, type: period.type }),
      ({ totalNum, percent, compared, items }, { type }) => [
        {
          headline: { value: totalNum, unit: '人', change: changeSince(type, percent, compared === 'down') },
          ring: { parts: items, total: totalNum, unit: '人' }
        }
      ],
      { period }
    )
  }

  return {
    title: '票务数据',
    dated: true,
    sections: [
      section(
        '门票预约时段分析',
        'api/app/statistics/bi/ticketingApi/getTicketParkStockTimeEcharts',
        () => ({ time: slots.time, type: slots.type }),
        ({ trend, lists = [] }, { type }) => {
          // This answer writes its direction in capitals, unlike the rings above. Without a trend
          // the ratio is undefined and nothing counts as fallen.
          const change = changeSince(type, trend?.ratio, trend?.upOrDown === 'DOWN')
          const groups = lists.map((group): FigureCard => {
            // A missing number becomes 0, which keeps the sum below a number.
            const counts = group.map(({ total = 0 }) => total)
            const steps = group.map(({ datatime = '' }) => datatime)
            // Each group is summed by itself: counts of 40 and 60 put a total of 100 above two
            // columns.
            return { note: `总计${formatCount(sumOf(counts))}人`, ...slotColumns(steps, counts) }
          })
          // The headline has a card to itself, so it stands even when there are no groups.
          return [{ headline: { value: trend?.total, unit: '人', change } }, ...groups]
        },
        { period: slots }
      ),
      shares('门票销售团散比', 'getTouristsProportion'),
      shares('旅行社/OTA销售占比', 'getTicketCountClientnameOtaType'),
      section(
        '近30天预约人数趋势',
        'api/app/statistics/bi/ticketingApi/thirtyDayAppointment',
        () => ({}),
        (trend) => [dayTrend(trend, (category) => openPage('/pages/index/workList/stats/tourist/details', { category }))]
      ),
      section(
        '明日预约入园人数',
        'api/app/statistics/bi/ticketingApi/expectTomorrowCheckInAndTimeNode',
        () => ({}),
        (tomorrow) => [
          {
            counter: { value: tomorrow.totalCount, unit: '人', cells: 5 },
            ...slotColumns(tomorrow.timeNode, tomorrow.timeNodeData)
          }
        ]
      )
    ]
  }
})
