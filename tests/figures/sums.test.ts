/*
 * Asks the back end directly, without a browser, and compares figures that different services give
 * for the same visitors, days or scenic spots. Each test sends its questions through backend.ask
 * as the manager and holds the answers against each other instead of against fixed numbers, so the
 * sample data may change as long as it stays consistent.
 */
import { expect, test } from 'vitest'
import { backend } from '../../backend/server'
import { inDays } from '../../backend/moments'
import { getDayList } from '@/core/dates'

const manager = '李清'
const sum = (counts: readonly number[]) => counts.reduce((total, count) => total + count, 0)

test('a ski field has as many visitors by type, age, sex and origin, in both services', async () => {
  for (const skiFieldId of ['1', '2']) {
    const day = { skiFieldId, day: inDays(-1) }
    const summary = await backend.ask(manager, 'api/app/statistics/skiField/hvSummary', day)
    const { sexRatio, ageGroupRatio } = await backend.ask(manager, 'api/app/statistics/skiField/touristSexCompare', day)
    const origin = await backend.ask(manager, 'api/open/data/snow/queryTouristNative', day)
    const types = await backend.ask(manager, 'api/open/data/snow/queryCheckTicketTypeNum', day)
    // A set keeps equal numbers once, so a size of 1 means that all six ways of counting agree.
    expect(
      new Set([
        summary.todayPark,
        sum(summary.list.map(({ total }) => total)),
        sum(sexRatio.map(({ number }) => number)),
        sum(ageGroupRatio.map(({ total }) => total)),
        origin.insideProvince + origin.outsideProvince,
        types.total
      ]).size
    ).toBe(1)
  }
})

test('provinces, their cities and their districts add up, and so do the visitors behind them', async () => {
  const question = { beginDate: inDays(-29), endDate: inDays(0), merchantId: '1' }
  // Without a level the question carries neither level nor code and brings the provinces; '2' with
  // a province code brings its cities, '3' with a city code its districts.
  const ask = (level?: '2' | '3', code?: string) =>
    backend.ask(manager, 'api/open/data/snow/queryTouristSource', { ...question, ...(level && { level, code }) })
  const province = (await ask()).list[1]!
  const cities = (await ask('2', province.provinceCode)).list
  const districts = (await ask('3', cities[0]!.cityCode)).list
  expect(sum(cities.map(({ count }) => count))).toBe(province.count)
  expect(sum(districts.map(({ count }) => count))).toBe(cities[0]!.count)

  const visitors = await backend.ask(manager, 'api/open/data/snow/queryTouristSourceByCode', {
    ...question,
    level: '3' as const,
    provinceCode: province.provinceCode!,
    cityCode: cities[0]!.cityCode!,
    areaCode: districts[0]!.areaCode!
  })
  // Here the visitors come one by one, so the length of the list has to match the count of the
  // district.
  expect(visitors).toHaveLength(districts[0]!.count)
})

test('curves of repairs and checks go over the days that were chosen', async () => {
  // The period ends a month ago, so a curve that simply ran up to today would fail.
  const [startTime, endTime] = [inDays(-40), inDays(-31)]
  for (const path of ['workOrder/orderAnalysis', 'workOrder/merchantAnalysis', 'inspection/inspectionAnalysis'] as const) {
    const { xAxisData } = await backend.ask(manager, `api/app/statistics/${path}`, { startTime, endTime })
    // The axis leaves out the year: slice(5) turns YYYY-MM-DD into MM-DD.
    expect(xAxisData).toEqual(getDayList(startTime, endTime).map((day) => day.slice(5)))
  }
})

test('the scenic spots make up the period, whose steps add up', async () => {
  for (const [type, time] of [
    ['day', inDays(-1)],
    ['month', inDays(-31).slice(0, 7)],
    ['year', inDays(0).slice(0, 4)]
  ] as const) {
    const { total, items } = await backend.ask(manager, 'api/app/statistics/ticketingApi/getCheckEcharts', {
      type,
      time
    })
    expect(sum(items.map(({ avl, bmr, cwh }) => avl + bmr + cwh))).toBe(total)
  }
})
