/*
 * Lays out a ski field's day in six sections, from today's entries to the provinces the visitors
 * came from. skiDay supplies the page around them and one question, which all six send, so a
 * change of day or field bears on each of them. The callbacks mostly rename what the back end
 * answers to the name, value and share that the card builders take. Lists inside an answer may be
 * missing and are then handed on as undefined; the free ticket trend's answer is itself the list.
 */
import { changeSince } from '@/shared/figures/changes'
import { persons, section } from '@/shared/figures/figures'
import { ages, entries, freeTickets, freeTicketTrend, genders, origin, provinces } from './cards'
import { skiDay } from './skiDay'

/**
 * The ratio alone doesn't tell the direction, so the word beside it does: '12%' with 'down' counts
 * as a fall of 12%. Any other word, or none at all, counts as not fallen.
 */
const changed = (ratio: string | undefined, compared: string | undefined) => ({
  change: changeSince('day', ratio, compared === 'down')
})

/** By what the app's own back end counts. */
export default skiDay('运营日报', 'dailyOperationIndex', (question) => [
  section('今日入园分析', 'api/app/statistics/skiField/hvSummary', question, (day) => [
    {
      figures: [
        persons('今日入园', day.todayPark, changed(day.todayParkRatio, day.todayParkRatioCompared)),
        persons('今日售票', day.todaySell, changed(day.todaySellRatio, day.todaySellRatioCompared)),
        persons('明日预约', day.tomorrowReserve, changed(day.tomorrowReserveRatio, day.tomorrowReserveRatioCompared))
      ]
    },
    {
      title: '今日入园分析',
      ...entries(
        day.todayPark,
        day.list?.map(({ name, total, divide }) => ({ name, value: total, share: divide }))
      )
    }
  ]),
  section('免票分析数据', 'api/app/statistics/skiField/getFreeOrderSummary', question, ({ total, divide, list }) => [
    freeTickets(
      total,
      divide,
      list?.map((kind) => ({ name: kind.name, value: kind.total, share: kind.divide }))
    )
  ]),
  section('近15天免票趋势', 'api/app/statistics/skiField/getDateRangeFreeTicket', question, (days) => [
    freeTicketTrend(days.map(({ date, sum }) => ({ day: date, count: sum })))
  ]),
  section('游客画像分析', 'api/app/statistics/skiField/touristSexCompare', question, ({ sexRatio, ageGroupRatio }) => [
    genders(
      undefined,
      sexRatio?.map(({ sexComment, number, divide }) => ({ name: sexComment, value: number, share: divide }))
    ),
    { title: '游客年龄分析', ...ages(ageGroupRatio?.map(({ ageTemp, total }) => ({ name: ageTemp, value: total }))) }
  ]),
  section('游客来源分析', 'api/app/statistics/skiField/touristSourceCompare', question, (counts) => [
    origin(
      { value: counts.internalNumber, share: counts.internalDivide },
      { value: counts.externalNumber, share: counts.externalDivide }
    )
  ]),
  section('游客来源省份', 'api/app/statistics/skiField/getTouristSourceByDay', question, ({ touristSourceList }) => [
    provinces(
      touristSourceList?.map(({ province, number, divide }) => ({ cells: [province, number ?? 0, divide] })),
      5
    )
  ])
])
