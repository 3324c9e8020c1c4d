import { dayText, timeText } from '../src/core/dates.ts'

/** How far the back end's clock is ahead of the phones', in milliseconds. No two clocks are alike. */
export const clock = { ahead: 0 }

export const getNow = () => new Date(Date.now() + clock.ahead)

/** A moment of a day around today: dayAt(-1, '08:30') is yesterday morning. */
export function dayAt(days: number, time = '00:00'): Date {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map(Number)
  const date = getNow()
  date.setDate(date.getDate() + days)
  date.setHours(hours, minutes, seconds, 0)
  return date
}

/** The day itself as replies write it, YYYY-MM-DD. */
export const inDays = (days: number) => dayText(dayAt(days))

export const minutesAgo = (minutes: number) => new Date(getNow().getTime() - minutes * 60_000)
export const hoursAgo = (hours: number) => minutesAgo(hours * 60)

/** YYYY-MM-DD HH:MM:SS, as most replies write a moment. */
export const momentText = (date: Date) => `${dayText(date)} ${timeText(date)}`

/** YYYY-MM-DD HH:MM */
export const minuteText = (date: Date) => momentText(date).slice(0, 16)
