import type { DayOf, PageRequest } from '@/core/paging'
import type { ClockRecord } from '@/shared/punches/punch'

export type AttendanceDayStatus = 'ABSENTEEISM' | 'BE_LATE' | 'EARLY_OUT' | 'LEAVE' | 'TEMPORARILY_TRANSFER' | 'NORMAL'

interface AttendanceMonth {
  absenteeismNum: number
  beLate: number
  earlyOut: number
  workAttendance: { date: string; status: AttendanceDayStatus; info: string }[]
}

interface AttendanceDay {
  day: string
  week: string
  workTime: string
  clockInList: ClockRecord[]
  /** The user may apply for the punches that are missing. */
  isRepairCheck?: boolean
}

/** Long lists bring the kind of punch in words. */
type PastPunch = Pick<ClockRecord, 'id' | 'time' | 'address'> & { clockInType: string }

declare module '@/core/operations' {
  interface Operations {
    /** Each fence is a text of longitudes and latitudes, joined by commas. */
    'api/app/work/clockInApi/getClockInEnclosure': Get<Nothing, null, { areas?: string[] }>
    'api/app/work/clockInApi/clockInLogList': Get<PageRequest, DayOf<PastPunch>[]>
    'api/app/work/workAttendanceLog/getAttendanceLogByMonth': Get<{ month: string }, AttendanceMonth>
    'api/app/work/workAttendanceLog/getAttendanceLogByDay': Get<{ day: string }, AttendanceDay>
  }
}
