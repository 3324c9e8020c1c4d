import type { Received } from '@/core/operations'
import type { DayMark } from '@/components/MonthCalendar.vue'

/** What a day is for somebody: planned, or as it came. */
export type CalendarDayStatus = 'WORK' | 'NORMAL' | 'CHANGE' | 'LEAVE' | 'REST' | 'BELATE' | 'EARLYOUT'

export interface CalendarDay {
  day: string
  status: CalendarDayStatus
  statusComment: string
}

const looks: Record<CalendarDayStatus, DayMark['look']> = {
  WORK: 'error',
  NORMAL: 'error',
  CHANGE: 'warning',
  LEAVE: 'warning',
  REST: 'success',
  BELATE: 'warning',
  EARLYOUT: 'warning'
}

/** The days as a month calendar marks them, in the words of the back end unless the page has its own. */
export function dayMarks(days: readonly Received<CalendarDay>[] = [], texts?: Partial<Record<CalendarDayStatus, string>>) {
  return Object.fromEntries(
    days.map(({ day, status, statusComment }): [day: string | undefined, mark: DayMark] => [
      day,
      { text: texts && status ? texts[status] : statusComment, look: status && looks[status] }
    ])
  )
}
