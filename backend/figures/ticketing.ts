/*
 * Answers the statistics of tickets, sightseeing cars and escalators, all made up from crowds with
 * a usual size. A handler first checks the module its figures belong to, then counts a crowd over
 * a day or a span of days. The count is divided over time slots, clients or kinds of trip, and the
 * growth against the days before is added, as comparedTo or trendOf puts it. Small helpers hold
 * these steps, so many handlers only choose a crowd and a day and rename the result.
 */
import type { ModuleCode } from '../../src/shared/functions/workObjList'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import type { Person } from '../people/people.ts'
import type { PeriodType } from '../../src/core/periods.ts'
import {
  comparedTo,
  countIn,
  divide,
  growthOf,
  lastDays,
  rowsOf,
  slots,
  spanOf,
  sumOf,
  trendOf,
  type Crowd,
  type Span
} from './crowds.ts'

const visitors: Crowd = { name: 'booked', usual: 9300 }
const riders: Crowd = { name: 'riders', usual: 2600 }
const kilometres: Crowd = { name: 'kilometres', usual: 840 }
const buses: Crowd = { name: 'buses', usual: 36 }
const escalator: Crowd = { name: 'escalator', usual: 3100 }
/**
 * A crowd apart from the one for sales, so the checks and sales of a day needn't match.
 */
const checked: Crowd = { name: 'escalator checks', usual: 2900 }

const clients = ['官方小程序', '携程', '美团', '同程', '飞猪', '中青旅', '康辉旅行社', '窗口']

/**
 * A function and not a constant, so the day is worked out on each call; a constant would keep the
 * day on which the module was loaded.
 */
const today = () => spanOf('day', inDays(0))
const bookings = (crowd: Crowd, day: string) => {
  const totalCount = countIn(crowd, [day])
  // The total is spread over the slots, so each number in timeNodeData belongs to the slot at the
  // same place in timeNode.
  return { totalCount, timeNode: slots, timeNodeData: divide(totalCount, slots) }
}
const bookingsOn = (crowd: Crowd, day: string) => {
  // Of the two days ending with the given one, the first is the day before, which the growth is
  // measured against.
  const [before = ''] = lastDays(2, day)
  return { ...bookings(crowd, day), ...comparedTo(growthOf([crowd], { days: [day], before: [before] })) }
}
const month = (crowd: Crowd) => {
  const timeNode = lastDays(30)
  // Counted from timeNode itself, which keeps days and numbers in step.
  return { timeNode, timeNodeData: timeNode.map((day) => countIn(crowd, [day])) }
}

/**
 * Splits the visitors of a span over the given parts. The growth is that of the whole span, not of
 * its parts.
 */
function shares({ type, time }: { type: PeriodType; time: string }, parts: readonly string[]) {
  const span = spanOf(type, time)
  const totalNum = countIn(visitors, span.days)
  return {
    totalNum,
    ...comparedTo(growthOf([visitors], span)),
    items: rowsOf(totalNum, parts).map(({ name, count }) => ({ name, value: count }))
  }
}

function escalatorSales(span: Span) {
  const total = countIn(escalator, span.days)
  // The labels don't reach the answer, but their order decides which count is which.
  const [oneTrip = 0, roundTrip = 0] = divide(total, ['单程', '双程'])
  return { total, oneTrip, roundTrip, ...trendOf(growthOf([escalator], span)) }
}

const sees = (user: Person, code: ModuleCode) => allow(mayUse(user, code))

export const ticketingFigures = handlers({
  'api/app/statistics/bi/ticketingApi/getTicketParkStockTimeEcharts'({ data, user }) {
    sees(user, 'PIAOWUSHUJU')
    const span = spanOf(data.type, data.time)
    const total = countIn(visitors, span.days)
    const counts = divide(total, slots)
    // The single series is wrapped in an outer array, as lists holds a list of series.
    return {
      lists: [slots.map((datatime, slot) => ({ datatime, total: counts[slot]! }))],
      trend: { total, ...trendOf(growthOf([visitors], span)) }
    }
  },
  'api/app/statistics/bi/ticketingApi/getTouristsProportion'({ data, user }) {
    sees(user, 'PIAOWUSHUJU')
    return shares(data, ['散客', '团队'])
  },
  'api/app/statistics/bi/ticketingApi/getTicketCountClientnameOtaType'({ data, user }) {
    sees(user, 'PIAOWUSHUJU')
    return shares(data, clients)
  },
  'api/app/statistics/bi/ticketingApi/thirtyDayAppointment'({ user }) {
    sees(user, 'PIAOWUSHUJU')
    return month(visitors)
  },
  'api/app/statistics/bi/ticketingApi/expectTomorrowCheckInAndTimeNode'({ user }) {
    sees(user, 'PIAOWUSHUJU')
    // Tomorrow comes without a change against the day before, which only bookingsOn adds.
    return bookings(visitors, inDays(1))
  },
  'api/app/statistics/bi/ticketingApi/expectCheckInAndTimeNodeByDate'({ data, user }) {
    sees(user, 'PIAOWUSHUJU')
    return bookingsOn(visitors, data.date)
  },
  'api/app/statistics/bi/sightseeingCarApi/expectDayCar'({ user }) {
    sees(user, 'GUANGGUANCHE')
    // Takes only the total and its change and lets the slots go.
    const { totalCount: day, percent, compared } = bookingsOn(riders, inDays(0))
    return { day, percent, compared, tomorrow: countIn(riders, [inDays(1)]) }
  },
  'api/app/statistics/bi/sightseeingCarApi/thirtyDayAppointment'({ user }) {
    sees(user, 'GUANGGUANCHE')
    return month(riders)
  },
  'api/app/statistics/bi/sightseeingCarApi/dayCarMileage'({ user }) {
    sees(user, 'GUANGGUANCHE')
    // The rest gathers what comparedTo added, so the change passes through under its own names.
    const { totalCount: totalMileage, timeNode, timeNodeData: nodeMileage, ...change } = bookingsOn(kilometres, inDays(0))
    return { totalMileage, timeNode, nodeMileage, ...change }
  },
  'api/app/statistics/bi/sightseeingCarApi/dayCarType'({ user }) {
    sees(user, 'GUANGGUANCHE')
    const busCount = countIn(buses, [inDays(0)])
    const carType = ['大型观光车', '电瓶车', '中巴车', '贵宾车']
    return { busCount, carType, carData: divide(busCount, carType), ...comparedTo(growthOf([buses], today())) }
  },
  'api/app/statistics/bi/sightseeingCarApi/expectCheckInAndTimeNodeByDate'({ data, user }) {
    sees(user, 'GUANGGUANCHE')
    return bookingsOn(riders, data.date)
  },
  'api/app/statistics/bi/escalator/dayEscalatorSalesData'({ user }) {
    sees(user, 'DAFUTI')
    return escalatorSales(today())
  },
  'api/app/statistics/bi/escalator/dayEscalatorCheckData'({ user }) {
    sees(user, 'DAFUTI')
    const todayTotal = countIn(checked, [inDays(0)])
    // Round trips must come first, since the rest is taken as one-way trips, up before down.
    // Counts of 500, 300 and 200 give a roundTripTotal of 500 and a oneTripTotal of 300 + 200 =
    // 500.
    const [roundTripTotal = 0, ...oneWay] = divide(todayTotal, ['双程', '仅上程', '仅下程'])
    const [upside = 0, downside = 0] = oneWay
    const trips = { todayTotal, roundTripTotal, oneTripTotal: sumOf(oneWay), upside, downside }
    return { ...trips, ...trendOf(growthOf([checked], today())) }
  },
  'api/app/statistics/bi/escalator/thirtyDayData'({ user }) {
    sees(user, 'DAFUTI')
    const { timeNode: timeList, timeNodeData: dataList } = month(escalator)
    return { timeList, dataList }
  },
  'api/app/statistics/escalator/salesAnalysis'({ data: { type, day = inDays(0) }, user }) {
    // Today stands in only when no day is given, and the day matters only for the last case below;
    // a month or seven days take no notice of it.
    sees(user, 'DAFUTI')
    // The first seven characters of a day are its month: '2031-05-17' gives '2031-05'.
    if (type === 'month') return escalatorSales(spanOf('month', inDays(0).slice(0, 7)))
    // Built by hand because these are seven days in a row, not a calendar week. The earlier run
    // ends seven days ago, so the two don't overlap: with the 9th to the 15th, it covers the 2nd
    // to the 8th.
    if (type === 'sevenDay') return escalatorSales({ type: 'week', days: lastDays(7), before: lastDays(7, inDays(-7)) })
    return escalatorSales(spanOf('day', day))
  }
})
