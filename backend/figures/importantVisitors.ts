/*
 * Answers the statistics requests about important visitors: their numbers, sales, refunds,
 * reservations, origin, age and vehicles. Nothing is recorded here. Each quantity is a crowd whose
 * daily counts are computed from its name and usual size, so repeated requests for the same days
 * agree. A request first turns its period into a span, which also checks the user's right, then
 * counts crowds over the span's days and divides the totals into parts. Growth compares those days
 * with the ones before or with the same days a year earlier.
 */
import type { DatedPeriod } from '../../src/areas/figures/visitors/api'
import { formatRatio } from '../../src/core/numbers.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { countIn, courseOf, divide, growthOf, hours, lastDays, rowsOf, spanOf, type Crowd, type Span } from './crowds.ts'
import { ageGroups, provinces } from './places.ts'
import { visitsOf } from './visitors.ts'

/**
 * The name feeds the computation of the counts, so renaming a crowd changes its figures. Two
 * crowds of equal size differ through their names.
 */
const vips: Crowd = { name: 'vips', usual: 140 }
const others: Crowd = { name: 'others', usual: 9800 }
const sales: Crowd = { name: 'vip sales', usual: 120 }
const refunds: Crowd = { name: 'vip refunds', usual: 8 }
const reserved: Crowd = { name: 'vip reserved', usual: 110 }
const vehicles: Crowd = { name: 'vip vehicles', usual: 18 }
const kilometres: Crowd = { name: 'vip kilometres', usual: 420 }
const clients = ['官方小程序', '携程', '美团', '贵宾接待中心订购平台']

/**
 * How many characters of a date each type of period keeps: '2024-05-17' becomes '2024-05' for a
 * month and '2024' for a year.
 */
const written = { day: 10, month: 7, year: 4 }

/** A period comes by its first day. */
function periodOf({ type, time }: DatedPeriod, user: Person): Span {
  allow(mayUse(user, 'YAOKEFENXI'))
  // spanOf fills the shortened text up to a first day: '2024-05' becomes '2024-05-01' and '2024'
  // becomes '2024-01-01'. A type missing from the table leaves the text whole, because slice then
  // has no end.
  return spanOf(type, time.slice(0, written[type as keyof typeof written]))
}

/**
 * Has the shape growthOf expects, with the same days one year earlier in place of the preceding
 * period: '2024-05-17' is compared with '2023-05-17'.
 */
const yearBefore = ({ days }: Span) => ({
  days,
  before: days.map((day) => `${Number(day.slice(0, 4)) - 1}${day.slice(4)}`)
})
const percentText = (growth: number) => `${growth}%`
/**
 * Keeps two decimals: 1 of 3 gives 33.33. An empty total gives 0 instead of a division by zero.
 */
const perCent = (part: number, total: number) => (total ? Math.round((part / total) * 10_000) / 100 : 0)

export const importantVisitorFigures = handlers({
  'api/app/statistics/bi/vipApi/getVipInto'({ data, user }) {
    const span = periodOf(data, user)
    const total = countIn(vips, span.days)
    // divide gives what rounding leaves over to its first part, so both numbers together are
    // exactly the total.
    const [first = 0, second = 0] = divide(total, ['首次', '二次'])
    // Compares with the same days a year earlier. The yoy of IntoToday below compares with the
    // preceding period instead.
    const yoy = (crowd: Crowd) => percentText(growthOf([crowd], yearBefore(span)))
    // saleTomorrow and refundTomorrow carry the counts of the period before, and
    // reservationTomorrow that of the requested period itself.
    return {
      IntoToday: {
        total,
        yoy: growthOf([vips], span),
        first: { total: first, percent: perCent(first, total) },
        second: { total: second, percent: perCent(second, total) }
      },
      sale: { total: countIn(sales, span.days), saleTomorrow: countIn(sales, span.before), yoySale: yoy(sales) },
      refundTicket: {
        total: countIn(refunds, span.days),
        refundTomorrow: countIn(refunds, span.before),
        yoyRefund: yoy(refunds)
      },
      reservation: { reservationTomorrow: countIn(reserved, span.days), yoyReservation: yoy(reserved) }
    }
  },
  'api/app/statistics/bi/vipApi/getVipIntoPercentage'({ data, user }) {
    const span = periodOf(data, user)
    const [vipCount = 0, touristsCount = 0] = [vips, others].map((crowd) => countIn(crowd, span.days))
    return {
      VipIntoPercentage: {
        vipCount,
        vipPercentage: formatRatio(vipCount, vipCount + touristsCount),
        touristsCount,
        touristsPercentage: formatRatio(touristsCount, vipCount + touristsCount),
        yoyVipCount: percentText(growthOf([vips], span)),
        yoyTouristsCountRatio: percentText(growthOf([others], span))
      }
    }
  },
  'api/app/statistics/bi/vipApi/getVipOTAPercentage'({ data, user }) {
    const { days, before } = periodOf(data, user)
    // Both totals are divided over the same list of clients, so a client has the same place in
    // both results.
    const [now, then] = [days, before].map((some) => rowsOf(countIn(sales, some), clients))
    // A client without sales before is compared with 1, which avoids dividing by zero. 12 after 10
    // gives 20%, and 5 after 0 gives 400%.
    return {
      ticketCountByClient: now!.map(({ name, count, share }, client) => ({
        clientName: name,
        total: count,
        percent: share,
        yoy: percentText(Math.round((count / (then![client]!.count || 1) - 1) * 1000) / 10)
      }))
    }
  },
  'api/app/statistics/bi/vipApi/getVipSaleAndCheckAnalysis'({ data, user }) {
    const { days } = periodOf(data, user)
    // The total of the whole period is spread over the hours of a day, whatever the type of the
    // period.
    const [ticketList = [], checkList = []] = [sales, vips].map((crowd) => divide(countIn(crowd, days), hours))
    return { date: hours.map(Number), ticketList, checkList }
  },
  'api/app/statistics/bi/vipApi/getVipReservation5Day'({ data, user }) {
    // Called for its check of the right. The period itself has no influence on the days shown.
    periodOf(data, user)
    // Five days that end five days from now, so they begin tomorrow.
    const dateList = lastDays(5, inDays(5))
    return { dateList: dateList.map((day) => day.slice(5)), count: dateList.map((day) => countIn(reserved, [day])) }
  },
  'api/app/statistics/bi/vipApi/getVipReceptionTrend'({ data, user }) {
    const { steps: date, counts: count } = courseOf(vips, periodOf(data, user))
    return { date, count }
  },
  'api/app/statistics/bi/vipApi/getVipSaleChannelTrend'({ data, user }) {
    const { steps: time, counts } = courseOf(sales, periodOf(data, user))
    // Here the outer list follows time and the inner one the clients. The reply needs it the other
    // way round, one series for each client, so the two are swapped below.
    const bought = counts.map((count) => divide(count, clients))
    return { time, clientName: clients, data: clients.map((_, client) => bought.map((step) => step[client]!)) }
  },
  'api/app/statistics/bi/vipApi/getVipSourceAnalysis'({ data, user }) {
    const span = periodOf(data, user)
    const count = countIn(vips, span.days)
    return { count, yoy: growthOf([vips], span), data: visitsOf(count, provinces, span) }
  },
  'api/app/statistics/bi/vipApi/getVipAgeAnalysis'({ data, user }) {
    const span = periodOf(data, user)
    const count = countIn(vips, span.days)
    return {
      count,
      yoy: growthOf([vips], span),
      data: rowsOf(count, ageGroups).map(({ name, count: total }) => {
        // The name of the age group is part of both labels, so the split between men and women
        // differs from group to group. manPro and womanPro are shares of the group, proportion is
        // the group's share of all.
        const [man = 0, woman = 0] = divide(total, [`${name}男`, `${name}女`])
        return {
          ageLayer: name,
          man,
          woman,
          total,
          proportion: perCent(total, count),
          manPro: perCent(man, total),
          womanPro: perCent(woman, total)
        }
      })
    }
  },
  'api/app/statistics/bi/vipApi/getVipPutVehicle'({ data, user }) {
    const span = periodOf(data, user)
    const total = countIn(vehicles, span.days)
    // The kinds are parts of the same total, so they add up to it.
    const kinds = rowsOf(total, ['商务车', '轿车', '中巴车']).map(({ name, count }) => ({ title: name, count }))
    return { total, yoy: percentText(growthOf([vehicles], span)), data: kinds }
  },
  'api/app/statistics/bi/vipApi/getVipVehicleMileage'({ data, user }) {
    const span = periodOf(data, user)
    const total = countIn(kilometres, span.days)
    return {
      total,
      yoy: percentText(growthOf([kilometres], span)),
      types: hours.map(Number),
      count: divide(total, hours)
    }
  }
})
