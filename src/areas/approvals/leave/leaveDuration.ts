import type { LeaveRecord } from '@/shared/approvals/approvals'

type LeaveUnit = LeaveRecord['leaveUnit']

/** The time as the unit asks for it, YYYY-MM-DD or YYYY-MM-DD HH:MM. Nothing where it isn't exact enough. */
export function timeIn(unit: LeaveUnit, time: string): string {
  const length = unit === 'DAY' ? 10 : 16
  return time.length < length ? '' : time.slice(0, length)
}

const hour = 3_600_000

/** Reads YYYY-MM-DD, with or without HH:MM, as UTC: putting the clocks forward takes nothing from anybody's leave. */
const read = (time: string) => Date.parse(time.length > 10 ? `${time.replace(' ', 'T')}Z` : time)

const clockOf = (time: string) => time.slice(11)

/**
 * A whole day of 24 hours counts as the 8 that are worked. What goes beyond whole days counts in full, and not at all
 * where the leave ends at an earlier time of day than it began.
 */
function hoursBetween(start: string, end: string): number {
  const hours = Math.floor((read(end) - read(start)) / hour)
  const days = Math.floor(hours / 24)
  return 8 * days + (clockOf(start) < clockOf(end) ? hours - 24 * days : 0)
}

/** First and last day both count. */
const daysBetween = (start: string, end: string) => Math.floor((read(end) - read(start)) / (24 * hour)) + 1

/** How long a leave lasts in the unit of its type, or the words to refuse it with. */
export function leaveDuration(unit: LeaveUnit, start: string, end: string): number | string {
  if (unit === 'DAY') return start > end ? '开始时间不得大于结束时间' : daysBetween(start, end)
  if (start > end) return '结束时间应大于开始时间！'
  return hoursBetween(start, end) || '请假时长不得小于一小时！'
}
