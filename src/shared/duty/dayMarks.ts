import type { Received } from '@/core/operations'
import type { DayMark } from '@/components/MonthCalendar.vue'

/** What a day is for somebody: planned, or as it came. */
type CalendarDayStatus = 'WORK' | 'NORMAL' | 'CHANGE' | 'LEAVE' | 'REST' | 'BELATE' | 'EARLYOUT'

export interface CalendarDay {
  day: string
  status: CalendarDayStatus
  statusComment: string
}

const usualLooks: Record<CalendarDayStatus, DayMark['look']> = {
  WORK: 'work',
  NORMAL: 'work',
  CHANGE: 'waiting',
  LEAVE: 'waiting',
  REST: 'rest',
  BELATE: 'amiss',
  EARLYOUT: 'amiss'
}

interface Marks {
  texts?: Partial<Record<CalendarDayStatus, string>>
  looks?: Partial<typeof usualLooks>
}

/** The days as a month calendar marks them, in the words of the back end unless the page has its own. */
export function dayMarks(days: readonly Received<CalendarDay>[] = [], { texts, looks }: Marks = {}) {
  const allLooks = { ...usualLooks, ...looks }
  return Object.fromEntries(
    days.map(({ day, status, statusComment }): [day: string | undefined, mark: DayMark] => [
      day,
      { text: texts && status ? texts[status] : statusComment, look: status && allLooks[status] }
    ])
  )
}
