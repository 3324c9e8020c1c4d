import { shallowRef, triggerRef } from 'vue'

const two = (value: number) => String(value).padStart(2, '0')

/** The calendar day of a date as the back end writes it, YYYY-MM-DD. */
export const dayText = (date: Date) => `${date.getFullYear()}-${two(date.getMonth() + 1)}-${two(date.getDate())}`

export const timeText = (date: Date) => `${two(date.getHours())}:${two(date.getMinutes())}:${two(date.getSeconds())}`

/** So many seconds as MM:SS, as recordings have them. */
export const clockText = (seconds: number) => `${two(Math.floor(Math.ceil(seconds) / 60))}:${two(Math.ceil(seconds) % 60)}`

const clock = shallowRef(() => new Date())

/** Triggers whatever was computed from today's date. */
export const beginDay = () => triggerRef(clock)

/** Today as YYYY-MM-DD, or as YYYY-MM. What shows it, or asks about it, keeps up with midnight as with any other value. */
export const getDate = (month = false) => dayText(clock.value()).slice(0, month ? 7 : 10)

/** The time now as HH:MM:SS. */
export const getTime = () => timeText(new Date())

/** Now as YYYY-MM-DD HH:MM:SS. */
export const getMoment = () => `${getDate()} ${getTime()}`

/** YYYY-MM-DD as 2027年1月4日, or as much of it as there is. */
export const dateWords = (date: string) =>
  date
    .split('-')
    .map((part, index) => Number(part) + '年月日'.charAt(index))
    .join('')

/** A moment as the back end writes it, without the seconds, which only punches and emergencies show. Other texts stay. */
export const momentWords = (text = '') => text.replace(/^(\d{4}-\d\d-\d\d \d\d:\d\d):\d\d$/, '$1')

/** The same in few signs: today has no date, and this year no year. */
export function recentText(text?: string): string {
  const [day = '', time = ''] = momentWords(text).split(' ')
  const today = getDate()
  if (day === today) return time
  return `${day.slice(0, 4) === today.slice(0, 4) ? day.slice(5) : day} ${time}`.trim()
}

const weekdays = ['日', '一', '二', '三', '四', '五', '六']

export const weekdayText = (date: Date, sunday = '日') => `星期${date.getDay() ? weekdays[date.getDay()] : sunday}`

/** Reads YYYY-MM-DD, with or without a time, as local time. */
export const readDate = (text: string) => new Date(text.replace(/-/g, '/'))

/** The same day of another month, YYYY-MM, or its last where it is shorter. */
export function dayIn(month: string, day: string): string {
  const [year, monthOfYear] = month.split('-').map(Number)
  const last = dayText(new Date(year!, monthOfYear!, 0))
  const sameDay = month + day.slice(7)
  return sameDay < last ? sameDay : last
}

/** Every day from the first to the last, both included. */
export function getDayList(first: string, last: string): string[] {
  const days: string[] = []
  const day = readDate(first)
  for (const end = readDate(last); day <= end; day.setDate(day.getDate() + 1)) days.push(dayText(day))
  return days
}

/** Every day of a month, YYYY-MM. */
export const daysIn = (month: string) => getDayList(`${month}-01`, dayIn(month, `${month}-31`))
