/*
 * Makes up the figures of the ski fields from crowds, each a name with a usual size, instead of
 * reading ticket records. A request with a field and days goes through one helper that checks
 * permission, finds the field and counts its entries, sales, free tickets and leases. The handlers
 * then split such a count over ticket types, ages, provinces or windows and rename the rows to the
 * fields their caller expects. Visitor sources can be followed down from province to city to
 * district, each level dividing the count of the one above.
 */
import type {
  OfflineSourceQuestion,
  OnlineSourceQuestion,
  SkiDay,
  SourceRow,
  Visitor
} from '../../src/areas/figures/skiField/api'
import { formatRatio } from '../../src/core/numbers.ts'
import { getDayList } from '../../src/core/dates.ts'
import { chance, oneOf } from '../chance.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { found } from '../records.ts'
import { countIn, divide, growthOf, lastDays, rowsOf, type Crowd } from './crowds.ts'
import { ageGroups, citiesOf, districts, provinces } from './places.ts'

const skiFields = [
  { id: '1', name: '北门滑雪场', usual: 2400 },
  { id: '2', name: '云顶滑雪场', usual: 1500 },
  { id: '3', name: '松林戏雪乐园', usual: 600 }
]

const modules = ['XIANSHANGYUNYINGRIBAO', 'XIANXIAYUNYINGRIBAO', 'MEIRIBAOBIAO', 'YOUKELAIYUAN', 'XIANXIAYOUKELAIYUAN'] as const
/**
 * Any one of the modules is enough, and it opens the figures of all the handlers here alike.
 */
const allowed = (user: Person) => allow(modules.some((code) => mayUse(user, code)))

const ticketTypes = ['全天滑雪票', '半日滑雪票', '夜场票', '戏雪票', '学生票', '亲子套票']
const freeTicketTypes = ['老年人', '儿童', '现役军人', '残疾人', '媒体记者']
const leases = ['双板', '单板', '雪服', '雪镜', '头盔']
const payTypes = ['微信支付', '支付宝', '现金', '银联卡']
const windows = ['游客中心售票处', '北门窗口', '自助售票机']

/** The crowds of a ski field on the days from one to another, none of them yet to come. */
function crowdsOf(user: Person, skiFieldId: string, first: string, last = first) {
  // Permission is checked before the field is looked up, so a refused user doesn't learn whether
  // an id exists.
  allowed(user)
  const { name, usual } = found(skiFields, skiFieldId, '雪场不存在')
  // Cuts the range at today: asked on the 10th for the 1st to the 31st, it counts the 1st to the
  // 10th. The comparison is between texts, so days must be written year first.
  const days = getDayList(first, last < inDays(0) ? last : inDays(0))
  // The field's name goes in front, so each field has crowds of its own. The part scales the usual
  // size: 2400 with 0.08 gives 192 free tickets. Handlers that call this themselves repeat the
  // names and parts listed below, such as 'sold' with 0.9; change both places together or the
  // figures will disagree.
  const crowd = (what: string, part: number): Crowd => ({ name: name + what, usual: usual * part })
  const counted = (what: string, part: number) => countIn(crowd(what, part), days)
  return {
    crowd,
    days,
    entries: counted('entries', 1),
    free: counted('free', 0.08),
    second: counted('second', 0.15),
    sold: counted('sold', 0.9),
    leases: counted('leases', 0.6)
  }
}

const onDay = (user: Person, { skiFieldId, day }: SkiDay) => crowdsOf(user, skiFieldId, day)

/** Each of the fields with its change since the day before. */
function compared<Name extends string>(name: Name, crowd: Crowd, day: string) {
  // Two days ending with the given one, the earlier first.
  const [before = '', today = ''] = lastDays(2, day)
  const growth = growthOf([crowd], { days: [today], before: [before] })
  // Three fields grow from one name: todayPark, todayParkRatio and todayParkRatioCompared. The
  // ratio drops its sign and the last field carries the direction, so a growth of -3.5 gives
  // '3.5%' and 'down', while 0 counts as 'up'. The cast is needed because TypeScript doesn't keep
  // computed keys as exact names.
  return {
    [name]: countIn(crowd, [today]),
    [`${name}Ratio`]: `${Math.abs(growth)}%`,
    [`${name}RatioCompared`]: growth < 0 ? 'down' : 'up'
  } as Record<Name, number> & Record<`${Name}Ratio` | `${Name}RatioCompared`, string>
}

/**
 * Spread into single characters, each of them one surname.
 */
const surnames = [...'王李张刘陈杨赵黄周吴']
const names = ['伟', '芳', '娜', '敏', '静', '磊', '洋', '艳', '勇', '杰', '秀英', '志强', '建国', '晓明']

/** As many as were counted. */
const visitorsFrom = (count: number, province: string, city?: string, county?: string): Visitor[] =>
  Array.from({ length: count }, (_, place) => ({
    name: oneOf(surnames, place, 1) + oneOf(names, place, 2),
    phone: `1${Math.floor((3 + 6 * chance(place, 3)) * 1e9)}`,
    cardNo: `3301${Math.floor((10 + 80 * chance(place, 4)) * 1e12)}`.slice(0, 18),
    province,
    city: city ?? oneOf(citiesOf[province] ?? [''], place, 5),
    county: county ?? oneOf(districts, place, 6)
  }))

const provinceRows = (total: number) =>
  rowsOf(total, provinces).map(({ name: province, count, share }) => ({ province, count, share }))

/** What lies in a province or a city, by codes such as 2, 2-1 and 2-1-3. */
function sourceRows(total: number, code = ''): SourceRow[] {
  // Codes count from 1 and lists from 0, so '2-1' becomes 1 and 0. An empty code leaves both
  // undefined, which selects the level of provinces.
  const [province, city] = code ? code.split('-').map((place) => Number(place) - 1) : []
  // The number of parts decides what is listed: none gives provinces, '2' the cities of the second
  // province, '2-1' districts. The district list is the same for every city. The first assertion
  // holds only while the province number lies within the list.
  const places = province === undefined ? provinces : city === undefined ? citiesOf[provinces[province]!]! : districts
  const field = province === undefined ? 'provinceCode' : city === undefined ? 'cityCode' : 'areaCode'
  // The rows divide the count of the place the code names, not the whole total. Each row's own
  // code is the parent's with its place added, so under '2' come '2-1' and '2-2'. Only districts
  // have subLevel false, as nothing lies below them.
  return rowsOf(countFrom(total, code), places).map(({ name, count, share }, place) => ({
    [field]: code ? `${code}-${place + 1}` : String(place + 1),
    province: name,
    count,
    proportion: share,
    subLevel: city === undefined
  }))
}

/**
 * Works hand in hand with sourceRows: the count of a place is read from the rows of its parent,
 * whose total is found here in turn. For '2-1-3' that means the rows of '2-1', then of '2', then
 * of the empty code. Each round drops one part, so it ends at the whole total.
 */
function countFrom(total: number, code: string): number {
  if (!code) return total
  // Cuts off the last part: '2-1-3' gives '2-1-' and then '2-1'. Keeping the dash for the first
  // slice matters for codes without one: there lastIndexOf is -1 and the result is empty, whereas
  // slicing straight to -1 would turn '12' into '1'.
  const around = code.slice(0, code.lastIndexOf('-') + 1).slice(0, -1)
  // The last part is the row's place counted from 1. A place that isn't in the rows counts as 0.
  return sourceRows(total, around)[Number(code.split('-').at(-1)) - 1]?.count ?? 0
}

/**
 * The merchantId is looked up as the id of a ski field.
 */
function counted(user: Person, { merchantId, beginDate, endDate }: OfflineSourceQuestion) {
  return crowdsOf(user, merchantId, beginDate, endDate)
}

export const skiFieldFigures = handlers({
  'api/app/statistics/skiField/getSkiFieldList'({ user }) {
    allowed(user)
    // Leaves out the usual sizes, which only serve the counting.
    return skiFields.map(({ id, name }) => ({ id, name }))
  },
  'api/app/statistics/skiField/hvSummary'({ data, user }) {
    const { crowd, entries } = onDay(user, data)
    return {
      ...compared('todayPark', crowd('entries', 1), data.day),
      ...compared('todaySell', crowd('sold', 0.9), data.day),
      ...compared('tomorrowReserve', crowd('reserved', 0.5), data.day),
      list: rowsOf(entries, ticketTypes).map(({ name, count, share }) => ({ name, total: count, divide: share }))
    }
  },
  'api/app/statistics/skiField/getFreeOrderSummary'({ data, user }) {
    const { free, entries } = onDay(user, data)
    const list = rowsOf(free, freeTicketTypes).map(({ name, count, share }) => ({ name, total: count, divide: share }))
    // The shares in the list are parts of the free tickets, while this one sets the free tickets
    // against all entries.
    return { total: free, divide: formatRatio(free, entries), list }
  },
  'api/app/statistics/skiField/getDateRangeFreeTicket'({ data, user }) {
    const { crowd } = onDay(user, data)
    // Fifteen days ending with the one asked for, each counted by itself to give a point of the
    // curve.
    return lastDays(15, data.day).map((date) => ({ date, sum: countIn(crowd('free', 0.08), [date]) }))
  },
  'api/app/statistics/skiField/touristSexCompare'({ data, user }) {
    const { entries } = onDay(user, data)
    return {
      sexRatio: rowsOf(entries, ['男', '女']).map(({ name, count, share }) => ({
        sexComment: name,
        number: count,
        divide: share
      })),
      ageGroupRatio: rowsOf(entries, ageGroups).map(({ name, count }) => ({ ageTemp: name, total: count }))
    }
  },
  'api/app/statistics/skiField/touristSourceCompare'({ data, user }) {
    const { entries } = onDay(user, data)
    // The first province in the list is taken as the home province, so reordering the provinces
    // would change this figure. Outside is what remains, so both numbers add up to the entries.
    const [inside = 0] = divide(entries, provinces)
    return {
      internalNumber: inside,
      internalDivide: formatRatio(inside, entries),
      externalNumber: entries - inside,
      externalDivide: formatRatio(entries - inside, entries)
    }
  },
  'api/app/statistics/skiField/getTouristSourceByDay': ({ data, user }) => ({
    touristSourceList: provinceRows(onDay(user, data).entries).map(({ province, count, share }) => ({
      province,
      number: count,
      divide: share
    }))
  }),
  'api/app/statistics/skiField/getTouristSource'({ data, user }) {
    const { skiFieldId, startDate, endDate, area }: OnlineSourceQuestion = data
    const rows = provinceRows(crowdsOf(user, skiFieldId, startDate, endDate).entries)
    // The answer has two shapes: without an area an object with a row per province, with an area
    // an array holding a single object with a list of visitors. Callers have to know which one
    // they asked for.
    if (!area)
      return {
        touristSourceList: rows.map(({ province, count, share }) => ({ province, number: count, divide: share }))
      }
    // The rows only decide how many visitors there are; their names and numbers are made up. An
    // area that isn't among the provinces gives an empty list.
    return [{ touristList: visitorsFrom(rows.find(({ province }) => province === area)?.count ?? 0, area) }]
  },
  'api/open/data/snow/queryTodayOrderAndCheckNum'({ data, user }) {
    const { entries, second, sold } = onDay(user, data)
    return { checkNum: entries, againCheckNum: second, orderItemNum: sold }
  },
  'api/open/data/snow/queryCheckTicketTypeNum'({ data, user }) {
    const { entries } = onDay(user, data)
    const list = rowsOf(entries, ticketTypes).map(({ name, count }) => ({ ticketTypeName: name, ticketTypeNum: count }))
    return { total: entries, list }
  },
  'api/open/data/snow/queryAgainCheckAgeNum'({ data, user }) {
    const { second } = onDay(user, data)
    return { total: second, list: rowsOf(second, ageGroups).map(({ name, count }) => ({ age: name, ageNum: count })) }
  },
  'api/open/data/snow/queryLease'({ data, user }) {
    const { leases: total } = onDay(user, data)
    return { total, list: rowsOf(total, leases).map(({ name, count }) => ({ leaseName: name, num: count })) }
  },
  'api/open/data/snow/queryCheckFreeTicketTypeNum'({ data, user }) {
    const { free, entries } = onDay(user, data)
    const list = rowsOf(free, freeTicketTypes).map(({ name, count }) => ({
      ticketTypeName: name,
      ticketTypeNum: count
    }))
    return { total: free, divide: formatRatio(free, entries), list }
  },
  'api/open/data/snow/queryCheckFreeTicketTrend'({ data, user }) {
    const { crowd } = onDay(user, data)
    return lastDays(15, data.day).map((dayDate) => ({
      dayDate,
      ticketTypeNum: countIn(crowd('free', 0.08), [dayDate])
    }))
  },
  'api/open/data/snow/queryCheckGenderNum'({ data, user }) {
    const { entries } = onDay(user, data)
    return {
      total: entries,
      list: rowsOf(entries, ['男', '女']).map(({ name, count }) => ({ gender: name, genderNum: count }))
    }
  },
  'api/open/data/snow/queryCheckAgeNum': ({ data, user }) => ({
    list: rowsOf(onDay(user, data).entries, ageGroups).map(({ name, count }) => ({ age: name, ageNum: count }))
  }),
  'api/open/data/snow/queryServicePointByDate'({ data, user }) {
    const { sold } = onDay(user, data)
    return { total: sold, list: rowsOf(sold, windows).map(({ name, count }) => ({ name, count })) }
  },
  'api/open/data/snow/queryPayType'({ data, user }) {
    const { sold } = onDay(user, data)
    return { total: sold, list: rowsOf(sold, payTypes).map(({ name, count }) => ({ payType: name, num: count })) }
  },
  'api/open/data/snow/queryTouristNative'({ data, user }) {
    const { entries } = onDay(user, data)
    // Rests on the first province being the home one, as in touristSourceCompare, so the two must
    // change together.
    const [inside = 0] = divide(entries, provinces)
    return {
      insideProvince: inside,
      insideProvinceDivide: formatRatio(inside, entries),
      outsideProvince: entries - inside,
      outsideProvinceDivide: formatRatio(entries - inside, entries)
    }
  },
  'api/open/data/snow/queryTouristNativeDetails': ({ data, user }) => ({
    list: provinceRows(onDay(user, data).entries).map(({ province, count, share }) => ({
      province,
      num: count,
      divide: share
    }))
  }),
  'api/open/data/snow/queryDailyReports'({ data, user }) {
    const { sold, leases: leased, free } = counted(user, data)
    // Matched to ticketTypes by position, so a new ticket type needs a price at the same place;
    // without one its account would be NaN, and the sum with it. Ten tickets of the first type
    // make 2380.
    const prices = [238, 168, 128, 60, 98, 398]
    const tickets = rowsOf(sold, ticketTypes).map(({ name, count }, type) => ({
      ticketName: name,
      num: count,
      account: count * prices[type]!
    }))
    const account = tickets.reduce((total, ticket) => total + ticket.account, 0)
    // Each lease counts as 80 and a free ticket as nothing. With 10000 from tickets and 50 leases,
    // the last row shows 14000. That row has no num, as tickets and leases aren't added together.
    return [
      { ticketType: '滑雪票', num: sold, account, itemList: tickets },
      { ticketType: '装备租赁', num: leased, account: leased * 80 },
      { ticketType: '免票', num: free, account: 0 },
      { ticketType: '合计营收', account: account + leased * 80 }
    ]
  },
  'api/open/data/snow/queryTouristSource': ({ data, user }) => ({
    ...(data.code && { code: data.code }),
    list: sourceRows(counted(user, data).entries, data.code)
  }),
  'api/open/data/snow/queryTouristSourceByCode'({ data, user }) {
    const { provinceCode = '', cityCode, areaCode } = data
    // The finest code given wins, and it must be the full path: '2-1-3' holds province, city and
    // district, which become 1, 0 and 2. A city code of '1' alone would be read as a province.
    const [province = 0, city, district] = (areaCode ?? cityCode ?? provinceCode).split('-').map((place) => Number(place) - 1)
    const name = provinces[province] ?? ''
    // Uses the same code and the same division as queryTouristSource, so the list is as long as
    // the count in the matching row there.
    const count = countFrom(counted(user, data).entries, areaCode ?? cityCode ?? provinceCode)
    // A city or district left undefined is picked for each visitor separately, so a province code
    // gives visitors spread over its cities.
    return visitorsFrom(
      count,
      name,
      city === undefined ? undefined : citiesOf[name]?.[city],
      district === undefined ? undefined : districts[district]
    )
  }
})
