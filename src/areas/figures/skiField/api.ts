/*
 * Types the requests behind the ski field screens and merges them into `Operations`. Paths under
 * `api/app` and under `api/open` are asked about a day with the same `SkiDay`, but name their
 * answers differently, such as `number` against `num`, so screens rename fields before filling the
 * shared cards. Questions about sources and reports span a range of dates instead.
 */
import type { NamedRecord } from '@/shared/figures/api'

/**
 * One object of this shape can be sent to both back ends, as the offline report does for its first
 * section.
 */
export interface SkiDay {
  skiFieldId: string
  day: string
}

/** What the app's own back end counts of a kind: persons, and their share as it is to be shown. */
interface Kind {
  name: string
  total: number
  divide: string
}

/** What the data service counts of a ticket type. */
interface TicketType {
  ticketTypeName: string
  ticketTypeNum: number
}

/**
 * Not interchangeable with the offline question: this one has `startDate` and `skiFieldId` where
 * that one has `beginDate` and `merchantId`.
 */
export interface OnlineSourceQuestion {
  startDate: string
  endDate: string
  skiFieldId: string
  /** A province, or all of them. */
  area: string
}

/**
 * The same date at both ends asks for a single day, which is how the daily report uses it.
 */
export interface OfflineSourceQuestion {
  beginDate: string
  endDate: string
  /** The ski field. */
  merchantId: string
}

/**
 * Counts from the outside in: '1' is a province, '2' a city and '3' a district. The values are
 * strings, not numbers.
 */
export type SourceLevel = '1' | '2' | '3'

/** A province, a city or a district, whose code stands in the field of its own. */
export interface SourceRow {
  /**
   * Which code to read follows from the row's level, so a row of level '2' is identified by
   * `cityCode`.
   */
  provinceCode?: string
  cityCode?: string
  areaCode?: string
  /** Its name, whichever of them it is. */
  province: string
  count: number
  /**
   * Text that the source table shows as it comes, without working it out from `count`.
   */
  proportion: string
  /** Has rows under it. */
  subLevel: boolean
}

/**
 * The codes add up on the way down: for a district, the province's and the city's codes stand
 * beside its own, with level '3'. The offline source table opens a row's details with these same
 * fields.
 */
export interface VisitorQuestion extends OfflineSourceQuestion {
  provinceCode?: string
  cityCode?: string
  areaCode?: string
  level: SourceLevel
}

export interface Visitor {
  name: string
  phone: string
  cardNo: string
  province: string
  city: string
  county: string
}

/**
 * A missing figure isn't the same as 0, because the daily report chooses its columns by which one
 * is undefined.
 */
export interface Sales {
  num?: number
  account?: number
}

declare module '@/core/operations' {
  // The three `Post` requests take `OfflineSourceQuestion` or an extension of it; the others are
  // `Get`. The answer of `getTouristSource` has two shapes, an object with `touristSourceList` or
  // an array whose items hold `touristList`, so tell them apart before reading either.
  interface Operations {
    'api/app/statistics/skiField/getSkiFieldList': Get<Nothing, NamedRecord[]>
    'api/app/statistics/skiField/hvSummary': Get<
      SkiDay,
      {
        todayPark: number
        todayParkRatio: string
        todayParkRatioCompared: string
        todaySell: number
        todaySellRatio: string
        todaySellRatioCompared: string
        /**
         * The offline report reads this one too, beside counts from `api/open`.
         */
        tomorrowReserve: number
        tomorrowReserveRatio: string
        tomorrowReserveRatioCompared: string
        list: Kind[]
      }
    >
    'api/app/statistics/skiField/getFreeOrderSummary': Get<SkiDay, { total: number; divide: string; list: Kind[] }>
    'api/app/statistics/skiField/getDateRangeFreeTicket': Get<SkiDay, { date: string; sum: number }[]>
    'api/app/statistics/skiField/touristSexCompare': Get<
      SkiDay,
      {
        sexRatio: { sexComment: string; number: number; divide: string }[]
        /**
         * Has totals but no shares, unlike the sexes above, so a share by age must be worked out
         * from the sum.
         */
        ageGroupRatio: { ageTemp: string; total: number }[]
      }
    >
    'api/app/statistics/skiField/touristSourceCompare': Get<
      SkiDay,
      { internalNumber: number; internalDivide: string; externalNumber: number; externalDivide: string }
    >
    'api/app/statistics/skiField/getTouristSourceByDay': Get<
      SkiDay,
      { touristSourceList: { province: string; number: number; divide: string }[] }
    >
    /** Of a single province it also has the visitors. */
    'api/app/statistics/skiField/getTouristSource': Get<
      OnlineSourceQuestion,
      { touristSourceList: { province: string; number: number; divide: string }[] } | { touristList: Visitor[] }[]
    >
    'api/open/data/snow/queryTodayOrderAndCheckNum': Get<
      SkiDay,
      { checkNum: number; againCheckNum: number; orderItemNum: number }
    >
    'api/open/data/snow/queryCheckTicketTypeNum': Get<SkiDay, { total: number; list: TicketType[] }>
    'api/open/data/snow/queryAgainCheckAgeNum': Get<SkiDay, { total: number; list: { age: string; ageNum: number }[] }>
    'api/open/data/snow/queryLease': Get<SkiDay, { total: number; list: { leaseName: string; num: number }[] }>
    'api/open/data/snow/queryCheckFreeTicketTypeNum': Get<SkiDay, { total: number; divide: string; list: TicketType[] }>
    'api/open/data/snow/queryCheckFreeTicketTrend': Get<SkiDay, { dayDate: string; ticketTypeNum: number }[]>
    'api/open/data/snow/queryCheckGenderNum': Get<SkiDay, { total: number; list: { gender: string; genderNum: number }[] }>
    'api/open/data/snow/queryCheckAgeNum': Get<SkiDay, { list: { age: string; ageNum: number }[] }>
    'api/open/data/snow/queryServicePointByDate': Get<SkiDay, { total: number; list: { name: string; count: number }[] }>
    'api/open/data/snow/queryPayType': Get<SkiDay, { total: number; list: { payType: string; num: number }[] }>
    'api/open/data/snow/queryTouristNative': Get<
      SkiDay,
      { insideProvince: number; insideProvinceDivide: string; outsideProvince: number; outsideProvinceDivide: string }
    >
    'api/open/data/snow/queryTouristNativeDetails': Get<SkiDay, { list: { province: string; num: number; divide: string }[] }>
    'api/open/data/snow/queryDailyReports': Post<
      OfflineSourceQuestion,
      (Sales & { ticketType: string; itemList?: (Sales & { ticketName: string })[] })[]
    >
    /** The provinces, or what lies in the one with the code. */
    'api/open/data/snow/queryTouristSource': Post<
      OfflineSourceQuestion & { level?: SourceLevel; code?: string },
      { code?: string; list: SourceRow[] }
    >
    'api/open/data/snow/queryTouristSourceByCode': Post<VisitorQuestion, Visitor[]>
  }
}
