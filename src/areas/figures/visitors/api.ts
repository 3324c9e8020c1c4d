/*
 * Describes what the back end is asked and answers about visitors: entries at the scenic spots,
 * the places and ages of visitors, and the important visitors with their vehicles. Shared shapes
 * come first, and the operations are merged into Operations under their paths. Many answers hold
 * parallel lists in which the same position means the same hour, day or client. Changes and shares
 * come partly as numbers and partly as text, so mind each field's type before calculating with it.
 */
import type { PeriodType } from '@/core/periods'

export interface VisitPeriod {
  /** YYYY-MM-DD, YYYY-MM or YYYY. */
  time: string
  type: PeriodType
}

/** `upOrDown` is "DOWN" when the figure fell. */
interface Trend {
  total: number
  ratio: string
  upOrDown: string
}

export interface PlaceVisits {
  name: string
  value: number
  /** In per cent, below 0 when it fell. */
  yoy: number
  /**
   * In per cent as well: the city table divides it by 100 before it is shown.
   */
  proportion: number
  adCode: string
}

export interface AgeGroup {
  /** Its name, by which the back end knows it as well. */
  type: string
  count: number
  ageManCount: number
  ageWomanCount: number
  /**
   * The men's part of this age group, not of all visitors; womanProportion is its counterpart.
   */
  manProportion: number
  womanProportion: number
}

interface AgePlace {
  sname: string
  count: number
  sex: string
}

/** A period by its first day. */
export interface DatedPeriod {
  type: PeriodType
  time: string
}

/** `error` is 1 when there are no figures. */
interface Unless {
  error?: number | string
}

/**
 * The percent is a bare number; the page adds the sign.
 */
interface Entries {
  total: number
  percent: number
}

/**
 * Two halves of the same shape, one for important visitors and one for the rest. The shares are
 * text and are shown as they come.
 */
interface Group {
  vipCount: number
  vipPercentage: string
  yoyVipCount: string
  touristsCount: number
  touristsPercentage: string
  yoyTouristsCountRatio: string
}

declare module '@/core/operations' {
  interface Operations {
    /** "down" when fewer came than yesterday. */
    'api/app/statistics/bi/scenicReceptionApi/dayCheckInStatistics': Get<
      Nothing,
      { totalCount: number; percent: string; compared: string; ashvale: number; brenmoor: number; corwith: number }
    >
    'api/app/statistics/bi/scenicReceptionApi/getCheckEcharts': Get<
      VisitPeriod,
      { timeList: string[]; avlList: number[]; bmrList: number[]; cwhList: number[] }
    >
    /** The names of the series contain those of the spots. */
    'api/app/statistics/bi/scenicReceptionApi/realDayTimeNode': Get<
      VisitPeriod,
      { countDate: string[]; data: { name: string; data: number[] }[] }
    >
    /** `dict` names the spots, and the field of theirs in the items. */
    'api/app/statistics/ticketingApi/getCheckEcharts': Get<
      VisitPeriod,
      {
        /**
         * All spots together; the numbers of each spot have to be summed from the items.
         */
        total: number
        trend: Omit<Trend, 'total'>
        /**
         * One item for each step of time, with a number for each spot.
         */
        items: { dataTime: string; avl: number; bmr: number; cwh: number }[]
        /**
         * Lets the page find a spot's numbers without knowing its name: the field says which
         * property of each item to add up.
         */
        dict: { name: string; field: 'avl' | 'bmr' | 'cwh' }[]
      }
    >
    'api/app/statistics/bi/touristApi/getParkDayCheck': Get<
      VisitPeriod & { cityCode: string },
      { totalNum: number; percent: string; compared: string; data: PlaceVisits[] }
    >
    'api/app/statistics/bi/touristApi/getTickerTouristsAgelayerSexTime': Get<VisitPeriod, { trend: Trend; age: AgeGroup[] }>
    'api/app/statistics/bi/touristApi/secondInParkAnalysis': Get<VisitPeriod, { trend: Trend; age: AgeGroup[] }>
    'api/app/statistics/bi/touristApi/getTouristsProvinceNew': Get<VisitPeriod & { cityCode: string }, PlaceVisits[]>
    'api/app/statistics/bi/touristApi/getProvinceByAge': Get<VisitPeriod & { ageGroup: string }, AgePlace[]>
    'api/app/statistics/bi/touristApi/secondInParkAnalysisInfo': Get<VisitPeriod & { ageGroup: string }, AgePlace[]>
    'api/app/statistics/bi/vipApi/getVipInto': Get<
      DatedPeriod,
      {
        IntoToday: { total: number; yoy: number; first: Entries; second: Entries } & Unless
        /** The counts called tomorrow's are what the day is compared with. */
        sale: { total: number; saleTomorrow: number; yoySale: string }
        /**
         * Shown in the row under the sales, and read with care, since sales may come without it.
         */
        refundTicket: { total: number; refundTomorrow: number; yoyRefund: string }
        /**
         * May be absent, and the table then leaves out its row.
         */
        reservation?: { reservationTomorrow: number; yoyReservation: string }
      }
    >
    'api/app/statistics/bi/vipApi/getVipIntoPercentage': Get<DatedPeriod, { VipIntoPercentage: Group & Unless }>
    'api/app/statistics/bi/vipApi/getVipOTAPercentage': Get<
      DatedPeriod,
      { ticketCountByClient: { clientName: string; total: number; yoy: string; percent: string }[] }
    >
    /** By the hour. */
    'api/app/statistics/bi/vipApi/getVipSaleAndCheckAnalysis': Get<
      DatedPeriod,
      { date: number[]; ticketList: number[]; checkList: number[] }
    >
    'api/app/statistics/bi/vipApi/getVipReservation5Day': Get<DatedPeriod, { dateList: string[]; count: number[] }>
    'api/app/statistics/bi/vipApi/getVipReceptionTrend': Get<DatedPeriod, { date: string[]; count: number[] }>
    /** A list of counts for each client. */
    'api/app/statistics/bi/vipApi/getVipSaleChannelTrend': Get<
      DatedPeriod,
      { time: string[]; clientName: string[]; data: number[][] }
    >
    'api/app/statistics/bi/vipApi/getVipSourceAnalysis': Get<
      DatedPeriod,
      { count: number; yoy: number; data: Omit<PlaceVisits, 'adCode'>[] }
    >
    'api/app/statistics/bi/vipApi/getVipAgeAnalysis': Get<
      DatedPeriod,
      {
        /**
         * All ages together, shown as the headline; each group has its own total below.
         */
        count: number
        yoy: number
        data: {
          ageLayer: string
          man: number
          woman: number
          total: number
          /**
           * In per cent without the sign. It is the group's part of all, whereas manPro and
           * womanPro divide the group itself.
           */
          proportion: number
          manPro: number
          womanPro: number
        }[]
      }
    >
    'api/app/statistics/bi/vipApi/getVipPutVehicle': Get<
      DatedPeriod,
      { total: number; yoy: string; data: { title: string; count: number }[] }
    >
    /** By the hour. */
    'api/app/statistics/bi/vipApi/getVipVehicleMileage': Get<
      DatedPeriod,
      { total: number; yoy: string; types: number[]; count: number[] }
    >
  }
}
