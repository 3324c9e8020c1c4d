import { formatRatio } from '@/components/charts/numbers'
import { getResult } from '@/core/requests'
import { persons, section, sectionOf } from '@/shared/figures/figures'
import type { SkiDay } from './api'
import { ages, entries, freeTickets, freeTicketTrend, genders, origin, provinces } from './cards'
import { skiDay } from './skiDay'

/** The data service knows nothing of tomorrow. */
async function askForToday(day: SkiDay) {
  const [today, summary] = await Promise.all([
    getResult('api/open/data/snow/queryTodayOrderAndCheckNum', day),
    getResult('api/app/statistics/skiField/hvSummary', day)
  ])
  return (today ?? summary) && { data: { ...today?.data, tomorrowReserve: summary?.data?.tomorrowReserve } }
}

/** By what the data service counts at the ticket windows and gates. */
export default skiDay('线下运营日报', 'offLinedailyOperationIndex', (question) => [
  sectionOf(question, askForToday, (today) => [
    {
      figures: [
        persons('今日入园', today.checkNum),
        persons('二次入园', today.againCheckNum),
        persons('今日售票', today.orderItemNum),
        persons('明日预约', today.tomorrowReserve)
      ]
    }
  ]),
  section('api/open/data/snow/queryCheckTicketTypeNum', question, ({ total, list }) => [
    entries(
      total,
      list?.map(({ ticketTypeName, ticketTypeNum }) => ({ name: ticketTypeName, value: ticketTypeNum }))
    )
  ]),
  section('api/open/data/snow/queryAgainCheckAgeNum', question, ({ total = 0, list = [] }) => {
    const shares = list.map(({ ageNum }) => parseFloat(formatRatio(ageNum, total)))
    return [
      {
        title: '再次入园',
        note: `${total}人`,
        radar: {
          categories: list.map(({ age = '' }) => age),
          series: [{ data: shares }],
          // Room for the largest figure within the outermost ring.
          max: 1.25 * Math.max(...shares),
          unit: '%'
        }
      }
    ]
  }),
  section('api/open/data/snow/queryLease', question, ({ total = 0, list }) => [
    {
      title: '租赁物分析',
      ring: {
        parts: list?.map(({ leaseName, num }) => ({ name: leaseName, value: num })),
        total,
        caption: '总计(人)',
        unit: '人'
      }
    }
  ]),
  section('api/open/data/snow/queryCheckFreeTicketTypeNum', question, ({ total, divide, list }) => [
    freeTickets(
      total,
      divide,
      list?.map(({ ticketTypeName, ticketTypeNum }) => ({ name: ticketTypeName, value: ticketTypeNum }))
    )
  ]),
  section('api/open/data/snow/queryCheckFreeTicketTrend', question, (days) => [
    freeTicketTrend(days.map(({ dayDate, ticketTypeNum }) => ({ day: dayDate, count: ticketTypeNum })))
  ]),
  section('api/open/data/snow/queryCheckGenderNum', question, ({ list }) => [
    genders(list?.map(({ gender, genderNum }) => ({ name: gender, value: genderNum })))
  ]),
  section('api/open/data/snow/queryCheckAgeNum', question, ({ list }) => [
    ages(list?.map(({ age, ageNum }) => ({ name: age, value: ageNum })))
  ]),
  section('api/open/data/snow/queryServicePointByDate', question, ({ list }) => [
    {
      title: '售票方式分析',
      ring: { parts: list?.map(({ name, count }) => ({ name, value: count })), caption: '售票(人)', unit: '人' }
    }
  ]),
  section('api/open/data/snow/queryPayType', question, ({ list }) => [
    {
      title: '支付方式统计',
      ring: { parts: list?.map(({ payType, num }) => ({ name: payType, value: num })), caption: '支付(次)', unit: '次' }
    }
  ]),
  section('api/open/data/snow/queryTouristNative', question, (counts) => [
    origin(
      { value: counts.insideProvince, share: counts.insideProvinceDivide },
      { value: counts.outsideProvince, share: counts.outsideProvinceDivide }
    )
  ]),
  section('api/open/data/snow/queryTouristNativeDetails', question, ({ list }) => [
    provinces(
      list?.map(({ province, num, divide }) => ({ cells: [province, num ?? 0, divide] })),
      5
    )
  ])
])
