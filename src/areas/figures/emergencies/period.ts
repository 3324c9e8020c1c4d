import { useDay, useOption } from '@/shared/figures/choices'
import type { Since } from './api'

const periods = [
  { id: 'DAY', name: '日期' },
  { id: 'WEEK', name: '本周' },
  { id: 'MONTH', name: '本月' },
  { id: 'YEAR', name: '本年' }
] as const

/** A day, or the present week, month or year, which the back end knows. */
export function usePeriodSince(day?: string, timeType?: Since['type'] | '') {
  const type = useOption(periods, timeType || 'DAY')
  const date = useDay(day)

  return {
    get choices() {
      return type.value === 'DAY' ? [type, date] : [type]
    },
    question: (): Since => (type.value === 'DAY' ? { day: date.value } : { type: type.value }),
    /** What another page begins with. */
    get query() {
      const timeType = type.value === 'DAY' ? ('' as const) : type.value
      return { dateIndex: periods.findIndex(({ id }) => id === type.value), day: date.value, timeType }
    }
  }
}
