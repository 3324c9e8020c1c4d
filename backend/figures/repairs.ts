/*
 * Answers the statistics requests about repairs, and supplies the period test, grouping and curves
 * that other statistics use too. Each ticket is joined with its matter and its facility into one
 * flat row holding day, type, spot, merchant, warranty and cost. Requests for figures check the
 * right and filter these rows by period and spot, then count them or add up their costs. The main
 * division throughout is between repairs under warranty and those that are not.
 */
import type { Curves, Share } from '../../src/areas/figures/repairs/api'
import { maintenanceTitles } from '../../src/shared/maintenance/maintenance.ts'
import { getDayList } from '../../src/core/dates.ts'
import { facilityOf, merchants, scenicSpots } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { found } from '../records.ts'
import { matters } from '../faults/matters.ts'
import { filterOf } from '../faults/ticketSearch.ts'
import { tickets } from '../faults/tickets.ts'
import { lastDays } from './crowds.ts'

/** How long those who built a facility repair it for nothing, in days. */
const warranty = 730

/**
 * A ticket flattened for counting. The day is that of the matter, while cost and settled come from
 * the ticket.
 */
interface Repair {
  day: string
  type: string
  scenicSpotId: string
  merchantId: string
  underWarranty: boolean
  reported: boolean
  cost: number
  settled: boolean
}

/**
 * A function and not a constant, so that each request sees the tickets in their present state.
 */
const repairs = () =>
  tickets.map((ticket): Repair => {
    const { time, report, source } = found(matters, ticket.matterId)
    const facility = facilityOf(report.facilitiesId)
    // The facility may be unknown. Its repair then goes under '其他' and counts as not under
    // warranty, because '' is never later than a date. The warranty is reckoned back from today: a
    // facility is covered if it was built less than 730 days ago.
    return {
      day: time.slice(0, 10),
      type: facility ? maintenanceTitles[facility.codeType] : '其他',
      scenicSpotId: facility?.scenicSpotId ?? '',
      merchantId: facility?.merchantId ?? '',
      underWarranty: (facility?.buildDate ?? '') > inDays(-warranty),
      reported: source !== 'REPORT',
      cost: Number(ticket.declaration?.materialAmount ?? 0),
      settled: ticket.archived
    }
  })

/** Whole texts of what the filters say: a period of its own, spots joined by commas. */
export type Wanted = Partial<Record<string, string>>

/**
 * Both ends belong to the period, and either may be missing. Without a beginning every day passes
 * the first test, since no text is smaller than ''.
 */
export const isWithin = (day: string, { startTime = '', endTime = '' }: Wanted) =>
  day >= startTime && (!endTime || day <= endTime)

function wantedRepairs(wanted: Wanted, user: Person): Repair[] {
  // The right is checked before any ticket is read. No spot in the filter means all of them.
  allow(mayUse(user, 'WEIBAOTONGJI'))
  return repairs().filter(
    ({ day, scenicSpotId }) =>
      isWithin(day, wanted) && (!wanted.scenicSpotId || wanted.scenicSpotId.split(',').includes(scenicSpotId))
  )
}

/** What a filter of records offers: the scenic spots, and a period. */
const spotAndPeriod = () => [
  filterOf('景区', 'scenicSpotId', Object.fromEntries(scenicSpots.map(({ id, name }) => [id, name]))),
  { searchName: '时间周期', searchType: 'RADIO' as const, selectList: [] }
]

/**
 * Adds up costs, unlike the function of the same name in crowds.ts, which adds plain numbers.
 */
const sumOf = (rows: Repair[]) => rows.reduce((sum, { cost }) => sum + cost, 0)

/** How many there are under each name. */
export function countBy<Row>(rows: Row[], nameOf: (row: Row) => string): Share[] {
  // Names come in the order of their first row. A name without rows does not appear, so there is
  // never a value of 0.
  const names = [...new Set(rows.map(nameOf))]
  return names.map((name) => ({ name, value: rows.filter((row) => nameOf(row) === name).length }))
}

/** A curve for each name over the days that are wanted, or two weeks where it isn't said when they begin. */
export function curvesOf<Row extends { day: string }>(
  rows: Row[],
  { startTime, endTime = inDays(0) }: Wanted,
  series: Record<string, (row: Row) => boolean>
): Curves {
  // Without a beginning the 14 days end on endTime, or today if that is missing as well.
  const days = startTime ? getDayList(startTime, endTime) : lastDays(14, endTime)
  // Every day gets a point, 0 if nothing happened. Rows on days outside the axis are left out, and
  // a row may count in several series.
  return {
    xAxisData: days.map((day) => day.slice(5)),
    seriesData: Object.entries(series).map(([name, belongs]) => ({
      name,
      data: days.map((day) => rows.filter((row) => row.day === day && belongs(row)).length)
    }))
  }
}

export const repairFigures = handlers({
  'api/app/statistics/workOrder/searchParam': spotAndPeriod,
  'api/app/statistics/workOrder/repairStatistics'({ data, user }) {
    const rows = wantedRepairs(data, user)
    const own = rows.filter(({ underWarranty }) => !underWarranty)
    const free = rows.filter(({ underWarranty }) => underWarranty)
    // Settlement is looked at for repairs outside the warranty only. With costs of 500, of which
    // 300 are settled, 200 remain unsettled.
    const settled = own.filter(({ settled }) => settled)
    const reported = (repairs: Repair[]) => repairs.filter(({ reported }) => reported).length
    return {
      wxOrderNum: own.length,
      wxSystemNum: reported(own),
      wxhandmadeNum: own.length - reported(own),
      wxcostsAmount: sumOf(own),
      wxcostsAmountUnit: '元',
      wxUnsettledAmount: sumOf(own) - sumOf(settled),
      wxUnsettledAmountUnit: '元',
      wxSettledAmount: sumOf(settled),
      wxSettledAmountUnit: '元',
      bxOrderNum: free.length,
      bxSystemNum: reported(free),
      bxhandmadeNum: free.length - reported(free),
      bxcostsAmount: sumOf(free),
      bxcostsAmountUnit: '元'
    }
  },
  'api/app/statistics/workOrder/orderStatistics'({ data, user }) {
    const rows = wantedRepairs(data, user)
    // The inner count splits each type by warranty. A type whose repairs are all of one sort has a
    // single entry there.
    return countBy(rows, ({ type }) => type).map(({ name, value }) => ({
      facilitiesTypeName: name,
      typeNumber: value,
      seriesData: countBy(
        rows.filter(({ type }) => type === name),
        ({ underWarranty }) => (underWarranty ? '保修' : '维修')
      )
    }))
  },
  'api/app/statistics/workOrder/orderAnalysis': ({ data, user }) =>
    curvesOf(wantedRepairs(data, user), data, {
      // The two tests exclude each other and leave nothing out, so the curves together give all
      // repairs of a day.
      维修工单: ({ underWarranty }) => !underWarranty,
      保修工单: ({ underWarranty }) => underWarranty
    }),
  'api/app/statistics/workOrder/costProportion'({ data, user }) {
    const rows = wantedRepairs(data, user)
    // Types are taken from the filtered rows, so one without repairs in the period has no share.
    const types = [...new Set(rows.map(({ type }) => type))]
    return {
      unitValue: '元',
      seriesData: types.map((name) => ({ name, value: sumOf(rows.filter(({ type }) => type === name)) }))
    }
  },
  'api/app/statistics/workOrder/merchantAnalysis'({ data, user }) {
    // Merchants become curves by name, so names have to differ: of two alike, the later would
    // replace the earlier. The legend is read from the same object and therefore has the order of
    // the curves.
    const series = Object.fromEntries(merchants.map(({ id, name }) => [name, ({ merchantId }: Repair) => merchantId === id]))
    return { legendData: Object.keys(series), ...curvesOf(wantedRepairs(data, user), data, series) }
  }
})
