/*
 * Gathers a person's shifts and punches of one day and tells which situations of attendance that
 * day belongs to. The tests in belongs work on such a day and look up leave and shift swaps
 * themselves. A department's people can be filtered by one test for one day, or one person's days
 * counted under several of them.
 */
import type { Punctuality, Situation } from '../../src/areas/figures/attendance/api'
import { daysIn, dayText } from '../../src/core/dates.ts'
import { allow } from '../handlers.ts'
import { mayUse } from '../home/functions.ts'
import { leaveOn } from '../approvals/leave.ts'
import { getNow } from '../moments.ts'
import { people, type Person } from '../people/people.ts'
import { isAmiss, lackPunches, punches, shiftsOn, type Punch, type Scheduling } from '../duty/clockIn.ts'
import { swapPartnerOn } from '../approvals/shiftSwaps.ts'

/** Everything there is to one person's day at work. */
export interface WorkDay {
  person: Person
  day: string
  shifts: Scheduling[]
  punches: Punch[]
}

export const workDayOf = (person: Person, day: string): WorkDay => ({
  person,
  day,
  shifts: shiftsOn(person.id, day),
  punches: punches.filter((punch) => punch.userId === person.id && punch.day === day)
})

export const staffOf = (deptId: string) => people.filter((person) => person.deptId === deptId)
/**
 * Being named as leader by anyone makes a manager; no role is read.
 */
export const isManager = ({ id }: Person) => people.some(({ leaderId }) => leaderId === id)

/**
 * The situations overlap: a day with a late arrival and an early departure passes CLOCKIN, BELATE
 * and EARLYOUT at once, so their counts don't add up to the number of people.
 */
export const belongs: Record<Situation | Punctuality, (workDay: WorkDay) => boolean> = {
  SCHEDULING: ({ shifts }) => shifts.length > 0,
  CLOCKIN: ({ punches }) => punches.length > 0,
  // Doesn't ask whether the day is over, so it also holds for a shift later today.
  WAITCLOCKIN: ({ person, day, shifts, punches }) => shifts.length > 0 && !punches.length && !leaveOn(person.id, day),
  LEAVE: ({ person, day }) => Boolean(leaveOn(person.id, day)),
  CHANGE: ({ person, day }) => Boolean(swapPartnerOn(person.id, day)),
  NOSCHEDULING: ({ shifts, punches }) => !shifts.length && punches.length > 0,
  // The length is checked because every is true for an empty list, which would make a day without
  // punches normal.
  NORMAL: ({ shifts, punches }) =>
    punches.length > 0 && punches.every(({ verdict }) => verdict === 'SUCCESS') && !lackPunches(shifts, getNow()),
  BELATE: ({ punches }) => punches.some(isAmiss('IN')),
  EARLYOUT: ({ punches }) => punches.some(isAmiss('OUT'))
}

export const groupOf = (deptId: string, day: string, type: Situation | Punctuality) =>
  staffOf(deptId)
    .map((person) => workDayOf(person, day))
    .filter(belongs[type])

/** Refuses whoever may not read the figures of attendance. */
export const allowAttendance = (user: Person) => allow(mayUse(user, 'KAOQINTONGJI'))

/** The days of a month, YYYY-MM, that have begun. */
export const daysOf = (month: string, now: Date) => daysIn(month).filter((day) => day <= dayText(now))

/** How many of the days a person was there, had off, was late, left early, forgot a punch or wasn't there at all. */
export function countDays(person: Person, days: string[], now: Date) {
  // Each day is put together once, and all the counts below run over the same list.
  const workDays = days.map((day) => workDayOf(person, day))
  const count = (is: (workDay: WorkDay) => boolean) => workDays.filter(is).length
  // Forgotten punches leave out days of leave. Only days before today can be ABSENT, as someone
  // without a punch today may still come. The counts overlap, so a late day is in both ATTENDANCE
  // and BELATE.
  return {
    ATTENDANCE: count(belongs.CLOCKIN),
    REST: count(({ shifts }) => !shifts.length),
    BELATE: count(belongs.BELATE),
    EARLYOUT: count(belongs.EARLYOUT),
    NOCLOCK: count(({ day, shifts }) => lackPunches(shifts, now) && !leaveOn(person.id, day)),
    ABSENT: count((workDay) => workDay.day < dayText(now) && belongs.WAITCLOCKIN(workDay)),
    SCHEDULED: count(belongs.SCHEDULING),
    NORMAL: count(belongs.NORMAL)
  }
}
