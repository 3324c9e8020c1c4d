/*
 * Describes what the back end is asked and answers about park tickets, sightseeing buses and the
 * escalator. The shapes that several answers share come first; the operations are then merged into
 * Operations by their paths, and a section's path thereby settles the types of its question and
 * answer. Directions come in two spellings: compared in small letters, upOrDown in capitals.
 */
import type { PeriodType } from '@/core/periods'

/** How a figure stands against the period before: `compared` is "down" when it fell. */
interface Compared {
  percent: string
  compared: string
}

/**
 * The two lists run in parallel: timeNodeData[3] counts the people of timeNode[3].
 */
export interface DayTrend {
  /** The days, YYYY-MM-DD. */
  timeNode: string[]
  timeNodeData: number[]
}

/**
 * The two fields belong together, since the type says how the time is to be read: 'month' goes
 * with YYYY-MM.
 */
interface PeriodQuestion {
  /** YYYY-MM-DD, YYYY-MM or YYYY. */
  time: string
  type: PeriodType
}

/**
 * The total stands in the headline and in the middle of the ring, the items are the ring's parts.
 */
interface Shares extends Compared {
  totalNum: number
  items: { name: string; value: number }[]
}

/**
 * Here timeNode holds time slots instead of days, again in step with timeNodeData.
 */
interface SlotBookings {
  totalCount: number
  timeNode: string[]
  timeNodeData: number[]
}

/**
 * Answers both for today's sales and for the sales analysis, so the same helpers can read either.
 */
interface EscalatorSales {
  total: number
  oneTrip: number
  roundTrip: number
  ratio: string
  /** "UP" when they rose. */
  upOrDown: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/bi/ticketingApi/getTicketParkStockTimeEcharts': Get<
      PeriodQuestion,
      {
        /**
         * Each inner list becomes a card of columns with a total of its own.
         */
        lists: { datatime: string; total: number }[][]
        trend: { total: number; ratio: string; upOrDown: string }
      }
    >
    'api/app/statistics/bi/ticketingApi/getTouristsProportion': Get<PeriodQuestion, Shares>
    'api/app/statistics/bi/ticketingApi/getTicketCountClientnameOtaType': Get<PeriodQuestion, Shares>
    'api/app/statistics/bi/ticketingApi/thirtyDayAppointment': Get<Nothing, DayTrend>
    'api/app/statistics/bi/ticketingApi/expectTomorrowCheckInAndTimeNode': Get<Nothing, SlotBookings>
    'api/app/statistics/bi/ticketingApi/expectCheckInAndTimeNodeByDate': Get<{ date: string }, SlotBookings & Compared>
    'api/app/statistics/bi/sightseeingCarApi/expectDayCar': Get<Nothing, Compared & { day: number; tomorrow: number }>
    'api/app/statistics/bi/sightseeingCarApi/thirtyDayAppointment': Get<Nothing, DayTrend>
    'api/app/statistics/bi/sightseeingCarApi/dayCarMileage': Get<
      Nothing,
      Compared & { totalMileage: number; timeNode: string[]; nodeMileage: number[] }
    >
    'api/app/statistics/bi/sightseeingCarApi/dayCarType': Get<
      Nothing,
      Compared & { busCount: number; carType: string[]; carData: number[] }
    >
    'api/app/statistics/bi/sightseeingCarApi/expectCheckInAndTimeNodeByDate': Get<{ date: string }, SlotBookings & Compared>
    'api/app/statistics/bi/escalator/dayEscalatorSalesData': Get<Nothing, EscalatorSales>
    'api/app/statistics/bi/escalator/dayEscalatorCheckData': Get<
      Nothing,
      {
        todayTotal: number
        oneTripTotal: number
        roundTripTotal: number
        /**
         * Rides up without a ride down; downside is the reverse. The page shows them beside
         * one-way and return tickets.
         */
        upside: number
        downside: number
        ratio: string
        upOrDown: string
      }
    >
    'api/app/statistics/bi/escalator/thirtyDayData': Get<Nothing, { timeList: string[]; dataList: number[] }>
    /** Of a day, or of today, the last seven days or this month. */
    'api/app/statistics/escalator/salesAnalysis': Get<{ type?: 'day' | 'sevenDay' | 'month'; day?: string }, EscalatorSales>
  }
}
