/*
 * Describes the offline daily report as a list of sections built around the `question` that
 * `skiDay` hands in. Each section after the first asks one path of the data service and renames
 * the answer's fields for a card, in many cases through the shared builders. The first needs two
 * back ends, so `askForToday` asks both and joins their answers into one. Most lists are mapped
 * with `?.`, so a missing one reaches the card as undefined instead of throwing.
 */
import { formatRatio } from '@/core/numbers'
import { getResult } from '@/core/requests'
import { persons, section, sectionOf } from '@/shared/figures/figures'
import type { SkiDay } from './api'
import { ages, entries, freeTickets, freeTicketTrend, genders, origin, provinces } from './cards'
import { skiDay } from './skiDay'

/** The data service knows nothing of tomorrow. */
async function askForToday(day: SkiDay) {
  // Neither request needs the other's answer, so they run side by side. The names on the left must
  // keep the order of the calls, as they are matched by position.
  const [today, summary] = await Promise.all([
    getResult('api/open/data/snow/queryTodayOrderAndCheckNum', day),
    getResult('api/app/statistics/skiField/hvSummary', day)
  ])
  // Both replies are needed: if either is missing, the section gets no figures at all, not half of
  // them. A summary that arrives without data is less strict and leaves just `tomorrowReserve`
  // undefined.
  return today && summary && { data: { ...today.data, tomorrowReserve: summary.data?.tomorrowReserve } }
}

/** By what the data service counts at the ticket windows and gates. */
export default skiDay('线下运营日报', 'offLinedailyOperationIndex', (question) => [
  sectionOf('入园与售票', question, askForToday, (today) => [
    {
      figures: [
        persons('今日入园', today.checkNum),
        persons('二次入园', today.againCheckNum),
        persons('今日售票', today.orderItemNum),
        persons('明日预约', today.tomorrowReserve)
      ]
    }
  ]),
  section('今日入园分析', 'api/open/data/snow/queryCheckTicketTypeNum', question, ({ total, list }) => [
    entries(
      total,
      list?.map(({ ticketTypeName, ticketTypeNum }) => ({ name: ticketTypeName, value: ticketTypeNum }))
    )
  ]),
  section('再次入园', 'api/open/data/snow/queryAgainCheckAgeNum', question, ({ total = 0, list = [] }) => {
    // `formatRatio` gives text for display, so `parseFloat` takes the number at its start for the
    // radar to plot. Shares and categories come from the same list in the same order, which keeps
    // each value on its own axis. The scale follows the largest share: with 40 and 24 the maximum
    // is 1.25 × 40 = 50.
    const shares = list.map(({ ageNum }) => parseFloat(formatRatio(ageNum, total)))
    return [
      {
        headline: { value: total, unit: '人' },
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
  section('租赁物分析', 'api/open/data/snow/queryLease', question, ({ total = 0, list }) => [
    {
      ring: {
        parts: list?.map(({ leaseName, num }) => ({ name: leaseName, value: num })),
        total,
        caption: '总计(人)',
        unit: '人'
      }
    }
  ]),
  section('免票分析数据', 'api/open/data/snow/queryCheckFreeTicketTypeNum', question, ({ total, divide, list }) => [
    freeTickets(
      total,
      divide,
      list?.map(({ ticketTypeName, ticketTypeNum }) => ({ name: ticketTypeName, value: ticketTypeNum }))
    )
  ]),
  section('近15天免票趋势', 'api/open/data/snow/queryCheckFreeTicketTrend', question, (days) => [
    freeTicketTrend(days.map(({ dayDate, ticketTypeNum }) => ({ day: dayDate, count: ticketTypeNum })))
  ]),
  section('游客画像分析', 'api/open/data/snow/queryCheckGenderNum', question, ({ total, list }) => [
    genders(
      total,
      list?.map(({ gender, genderNum }) => ({ name: gender, value: genderNum }))
    )
  ]),
  section('游客年龄分析', 'api/open/data/snow/queryCheckAgeNum', question, ({ list }) => [
    ages(list?.map(({ age, ageNum }) => ({ name: age, value: ageNum })))
  ]),
  section('售票方式分析', 'api/open/data/snow/queryServicePointByDate', question, ({ list }) => [
    { ring: { parts: list?.map(({ name, count }) => ({ name, value: count })), caption: '售票(人)', unit: '人' } }
  ]),
  section('支付方式统计', 'api/open/data/snow/queryPayType', question, ({ list }) => [
    { ring: { parts: list?.map(({ payType, num }) => ({ name: payType, value: num })), caption: '支付(次)', unit: '次' } }
  ]),
  section('游客来源分析', 'api/open/data/snow/queryTouristNative', question, (counts) => [
    origin(
      { value: counts.insideProvince, share: counts.insideProvinceDivide },
      { value: counts.outsideProvince, share: counts.outsideProvinceDivide }
    )
  ]),
  section('游客来源省份', 'api/open/data/snow/queryTouristNativeDetails', question, ({ list }) => [
    provinces(
      list?.map(({ province, num, divide }) => ({ cells: [province, num ?? 0, divide] })),
      5
    )
  ])
])
