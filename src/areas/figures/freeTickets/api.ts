import type { DayRange } from '@/core/periods'

/** A scenic spot, or with its id one of its gates. Without either it is the whole area. */
export interface Area {
  scenicSpotId?: string
  scenicSpotName?: string
  gateId?: string
  gateName?: string
}

export interface FreeTicketQuestion extends DayRange {
  gateIds: string
  scenicSpotId: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/onDutyLogApi/freeTypeStatistics': Get<
      FreeTicketQuestion,
      { totalNumber: number; freeTypeList: { id: string; name: string; number: number }[] }
    >
    /** The days are YYYY-MM-DD. */
    'api/app/statistics/onDutyLogApi/freeTypeWeekTrend': Get<FreeTicketQuestion, { legends: string[]; data: number[] }>
    'api/app/statistics/onDutyLogApi/freeTypeTimeSlot': Get<FreeTicketQuestion, { legends: string[]; data: number[] }>
    'api/app/statistics/onDutyLogApi/selectArea': Get<Nothing, (Area & { children: Area[] })[]>
  }
}
