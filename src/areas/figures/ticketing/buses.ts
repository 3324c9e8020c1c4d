/*
 * Shows today's and tomorrow's bus bookings, the bookings of a month of days, the mileage by time
 * slot and the buses by type. All four sections ask an empty question, so the back end decides
 * which days it answers for. A tap on a day of the trend opens the page of that day's time slots.
 */
import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { figures, persons, section } from '@/shared/figures/figures'
import { dayTrend, slotColumns } from './cards'

/** Who wants to ride the sightseeing buses, and how far these drove. */
export default figures(() => {
  const { openPage } = usePage()

  // The direction of a change comes from compared, and whatever isn't 'down' counts as no fall;
  // tomorrow's bookings have nothing to be compared with. Types and numbers of buses arrive as two
  // lists matched by position: carType ['A', 'B'] with carData [3, 5] gives A 3 and B 5, and a
  // type without a number stays in the ring with an undefined value. The day tapped in the trend
  // travels as category, the name under which the details page reads it.
  return {
    title: '观光车数据',
    dated: true,
    sections: [
      section(
        '预约人数',
        'api/app/statistics/bi/sightseeingCarApi/expectDayCar',
        () => ({}),
        ({ day, tomorrow, percent, compared }) => [
          {
            figures: [
              persons('今日预约', day, { change: changeSince('day', percent, compared === 'down') }),
              persons('明日预约', tomorrow)
            ]
          }
        ]
      ),
      section(
        '近30天观光车预约人数趋势',
        'api/app/statistics/bi/sightseeingCarApi/thirtyDayAppointment',
        () => ({}),
        (trend) => [dayTrend(trend, (category) => openPage('/pages/index/workList/stats/bus/details', { category }))]
      ),
      section(
        '今日观光车时段里程',
        'api/app/statistics/bi/sightseeingCarApi/dayCarMileage',
        () => ({}),
        (driven) => [
          {
            headline: {
              value: driven.totalMileage,
              unit: 'KM',
              change: changeSince('day', driven.percent, driven.compared === 'down')
            },
            ...slotColumns(driven.timeNode, driven.nodeMileage, 'KM')
          }
        ]
      ),
      section(
        '今日车辆',
        'api/app/statistics/bi/sightseeingCarApi/dayCarType',
        () => ({}),
        (buses) => [
          {
            headline: {
              value: buses.busCount,
              unit: '辆',
              change: changeSince('day', buses.percent, buses.compared === 'down')
            },
            ring: {
              parts: buses.carType?.map((name, type) => ({ name, value: buses.carData?.[type] })),
              total: buses.busCount,
              unit: '辆'
            }
          }
        ]
      )
    ]
  }
})
