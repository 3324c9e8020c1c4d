import { changeSince } from '@/shared/figures/changes'
import { persons, section } from '@/shared/figures/figures'
import { ages, entries, freeTickets, freeTicketTrend, genders, origin, provinces } from './cards'
import { skiDay } from './skiDay'

/** By what the app's own back end counts. */
export default skiDay('运营日报', 'dailyOperationIndex', (question) => [
  section('api/app/statistics/skiField/hvSummary', question, (day) => [
    {
      figures: [
        persons(
          '今日入园',
          day.todayPark,
          changeSince('day', day.todayParkRatio, day.todayParkRatioCompared === 'down')
        ),
        persons(
          '今日售票',
          day.todaySell,
          changeSince('day', day.todaySellRatio, day.todaySellRatioCompared === 'down')
        ),
        persons(
          '明日预约',
          day.tomorrowReserve,
          changeSince('day', day.tomorrowReserveRatio, day.tomorrowReserveRatioCompared === 'down')
        )
      ]
    },
    entries(
      day.todayPark,
      day.list?.map(({ name, total, divide }) => ({ name, value: total, share: divide }))
    )
  ]),
  section('api/app/statistics/skiField/getFreeOrderSummary', question, ({ total, divide, list }) => [
    freeTickets(
      total,
      divide,
      list?.map((kind) => ({ name: kind.name, value: kind.total, share: kind.divide }))
    )
  ]),
  section('api/app/statistics/skiField/getDateRangeFreeTicket', question, (days) => [
    freeTicketTrend(days.map(({ date, sum }) => ({ day: date, count: sum })))
  ]),
  section('api/app/statistics/skiField/touristSexCompare', question, ({ sexRatio, ageGroupRatio }) => [
    genders(sexRatio?.map(({ sexComment, number, divide }) => ({ name: sexComment, value: number, share: divide }))),
    ages(ageGroupRatio?.map(({ ageTemp, total }) => ({ name: ageTemp, value: total })))
  ]),
  section('api/app/statistics/skiField/touristSourceCompare', question, (counts) => [
    origin(
      { value: counts.internalNumber, share: counts.internalDivide },
      { value: counts.externalNumber, share: counts.externalDivide }
    )
  ]),
  section('api/app/statistics/skiField/getTouristSourceByDay', question, ({ touristSourceList }) => [
    provinces(
      touristSourceList?.map(({ province, number, divide }) => ({ cells: [province, number ?? 0, divide] })),
      5
    )
  ])
])
