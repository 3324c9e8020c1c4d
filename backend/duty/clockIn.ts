/*
 * Plans shifts, records punches against them and derives attendance from both. The plan is
 * generated for 153 days around today, and punches are made up for the part that has passed. A new
 * punch goes through verdictOn, which checks its type and place and rates it by its shift; the
 * stored verdict is what the day and month views read. Schedulings and punches are shared arrays,
 * which reschedule and makeGood change on behalf of other modules. Several functions take a user's
 * last or next punch by position, so each user's punches have to stay in order of time.
 */
import type { AttendanceDayStatus } from '../../src/areas/duty/clockIn/api'
import { daysIn, dayText, readDate, timeText, weekdayText } from '../../src/core/dates.ts'
import { isWithin } from '../../src/core/points.ts'
import type { ClockInLog, ClockInType, ClockInVerdict, ClockRecord } from '../../src/shared/punches/punch'
import { chance } from '../chance.ts'
import { Envelope, handlers, Refusal } from '../handlers.ts'
import { isOnLeave } from '../approvals/leave.ts'
import { addressAt } from '../map/geocoding.ts'
import { fences, places, type Position } from '../map/places.ts'
import { dayAt, getNow, inDays, momentText } from '../moments.ts'
import { accounts, people, personNamed, type Person } from '../people/people.ts'
import { byDay, newId, pageOf, records } from '../records.ts'

/**
 * Times are zero-padded hours and minutes, because minutesOf cuts them at fixed places and other
 * code compares them as text. The end has to be later on the same day than the start: judge takes
 * the difference as the length of the shift.
 */
export interface Shift {
  name: string
  start: string
  end: string
}

const early: Shift = { name: '早班', start: '08:30', end: '16:30' }
const late: Shift = { name: '中班', start: '12:00', end: '20:00' }
const evening: Shift = { name: '晚班', start: '18:00', end: '22:00' }
const office: Shift = { name: '行政班', start: '08:30', end: '17:30' }

/** The shift of one person on one day. */
export interface Scheduling {
  id: string
  userId: string
  day: string
  shift: Shift
}

export interface Punch extends Position {
  id: string
  userId: string
  /**
   * May match no shift of the user; verdictOn then lets the punch pass as SUCCESS.
   */
  schedulingId: string
  clockInType: ClockInType
  day: string
  time: string
  address: string
  verdict: ClockInVerdict
  todaySteps: number
}

/**
 * Seconds are dropped: 08:30 and 08:30:59 both give 510.
 */
const minutesOf = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3, 5))

/** How a punch does against its shift, in minutes since that day began. Who misses half the shift counts as absent. */
export function judge(clockInType: ClockInType, shift: Shift, minute: number): ClockInVerdict {
  const [start, end] = [minutesOf(shift.start), minutesOf(shift.end)]
  // For a shift from 08:30 to 16:30, which is 480 minutes, clocking in at 08:45 misses 15 and is
  // BELATE, while 12:30 misses 240, exactly half, and is ABSENTEEISM. Coming early or leaving late
  // gives a negative number and passes.
  const missed = clockInType === 'IN' ? minute - start : end - minute
  if (missed <= 0) return 'SUCCESS'
  if (missed * 2 >= end - start) return 'ABSENTEEISM'
  return clockInType === 'IN' ? 'BELATE' : 'EARLYOUT'
}

/** Two months back and three ahead. */
const plannedDays = Array.from({ length: 153 }, (_, index) => index - 60)
/**
 * Compared by identity in shiftsOf, so these have to be the same objects as in people.
 */
const tryingOut: Person[] = Object.values(accounts)

/** Five days of work, two off, and the next week the other shift. Whoever tries the app out works today. */
function shiftsOf(person: Person, days: number): Shift[] {
  // The one case of two shifts on a day in the generated plan. Code that works with shifts can't
  // assume a single one per person and day.
  if (days === 0 && person === accounts.guard) return [early, evening]
  // A running day number shifted by the person's id, which has to be numeric, so that not
  // everybody is off on the same days. Outside the office, 15 is a working day (15 % 7 is 1) with
  // the late shift (floor(15 / 7) is 2, even), 19 is off (19 % 7 is 5), and 22 is a working day
  // with the early shift.
  const round = Math.floor(dayAt(days, '12:00').getTime() / 86_400_000) + Number(person.id)
  if (round % 7 > 4 && !(days === 0 && tryingOut.includes(person))) return []
  if (person.deptName === '管理办公室') return [office]
  return [Math.floor(round / 7) % 2 ? early : late]
}

/**
 * Generated day by day, which lets lastShiftOf take the last match as the latest shift.
 */
export const schedulings = records(() =>
  plannedDays.flatMap((days) =>
    people.flatMap((person) =>
      shiftsOf(person, days).map((shift): Scheduling => ({ id: newId(), userId: person.id, day: inDays(days), shift }))
    )
  )
)

const gates = [places.visitorCentre, places.office, places.cableStation, places.southGate].map(({ latitude, longitude }) => ({
  latitude,
  longitude,
  address: addressAt({ latitude, longitude })
}))

/** Most people come a little early and leave a little late. */
function usualPunches({ id, userId, day, shift }: Scheduling): Punch[] {
  const midnight = readDate(day).getTime()
  const luck = (salt: number) => chance(Number(userId), midnight / 3_600_000, salt)
  const gate = gates[Number(userId) % gates.length]!
  // The minute may have a fraction, which becomes seconds in the time but is cut off for the
  // verdict, as in verdictOn. Clocking in half a minute after the start is therefore still on
  // time.
  const punch = (clockInType: ClockInType, minute: number): Punch => ({
    id: newId(),
    userId,
    schedulingId: id,
    clockInType,
    day,
    time: timeText(new Date(midnight + minute * 60_000)),
    ...gate,
    verdict: judge(clockInType, shift, Math.floor(minute)),
    todaySteps: Math.round((clockInType === 'IN' ? 200 : 4_000) * (1 + 2 * luck(5)))
  })
  // A past shift without punches counts as absence in attendanceOn, except on leave, which is
  // looked at first there.
  if (luck(0) > 0.98 || isOnLeave(userId, day)) return []
  return [
    punch('IN', minutesOf(shift.start) + luck(1) * (luck(2) > 0.95 ? 25 : -15)),
    punch('OUT', minutesOf(shift.end) + luck(3) * (luck(4) > 0.96 ? -40 : 12))
  ]
}

/** What somebody worked on last, before today. */
export const lastShiftOf = (userId: string) =>
  schedulings.findLast((scheduling) => scheduling.userId === userId && scheduling.day < inDays(0))

/** They didn't think of clocking in for it. */
const forgetful = ['王敏', '孙浩', '何伟', '韩磊'].map(personNamed)

export const punches = records(() => {
  const [today, now] = [dayText(getNow()), timeText(getNow())]
  // Just the clock-in of that shift is left out below. Its clock-out stays, so the shift has one
  // punch and lackPunches finds it.
  const forgotten = forgetful.map(({ id }) => lastShiftOf(id)?.id)
  // Past days count in full, today only up to now. For the accounts in tryingOut nothing is made
  // up today, so that they can clock in themselves.
  const untilNow = ({ userId, day, time }: Punch) => day < today || (time < now && !tryingOut.some(({ id }) => id === userId))
  return schedulings
    .filter(({ day }) => day <= today)
    .flatMap(usualPunches)
    .filter((punch) => untilNow(punch) && !(punch.clockInType === 'IN' && forgotten.includes(punch.schedulingId)))
})

export const shiftsOn = (userId: string, day: string) =>
  schedulings.filter((scheduling) => scheduling.userId === userId && scheduling.day === day)

/** Gives somebody other shifts than before, or a day off. Whoever has clocked in already works on. */
export function reschedule(userId: string, day: string, shifts: Shift[]) {
  const former = shiftsOn(userId, day)
  // Returns without telling the caller. Removing the shift would leave the punch with a
  // schedulingId that leads nowhere.
  if (punches.some(({ schedulingId }) => former.some(({ id }) => id === schedulingId))) return
  // shiftsOn returns a new array, so removing from schedulings doesn't upset this loop.
  for (const scheduling of former) schedulings.splice(schedulings.indexOf(scheduling), 1)
  // Planning the same day again gives the same ids, which works because the former shifts have
  // been removed first.
  schedulings.push(...shifts.map((shift, index) => ({ id: `${userId}-${day}-${index}`, userId, day, shift })))
}

/** Lets a day count as worked from start to end, as far as it has passed. */
export function makeGood(userId: string, day: string, now: Date) {
  const isLater = (punch: Punch, time: string) => punch.userId === userId && `${punch.day} ${punch.time}` > `${day} ${time}`
  for (const { id, shift } of shiftsOn(userId, day)) {
    for (const [clockInType, start] of [
      ['IN', shift.start],
      ['OUT', shift.end]
    ] as const) {
      const time = `${start}:00`
      const made = punches.find((punch) => punch.schedulingId === id && punch.clockInType === clockInType)
      // An existing punch keeps its time and place and just gets a new verdict. A missing one is
      // added at the shift's own start or end, unless that moment is still to come.
      if (made) made.verdict = 'SUCCESS'
      if (made || `${day} ${time}` > momentText(now)) continue
      // Keeps the user's punches in order: with only a clock-out at 16:35, the clock-in for 08:30
      // goes in before it, where workTimeOf can pair the two. Without a later punch it goes to the
      // end.
      const place = punches.findIndex((punch) => isLater(punch, time))
      punches.splice(place < 0 ? punches.length : place, 0, {
        id: `${id}-${clockInType}`,
        userId,
        schedulingId: id,
        clockInType,
        day,
        time,
        ...gates[0]!,
        verdict: 'SUCCESS',
        todaySteps: 0
      })
    }
  }
}

const isOver = ({ day, shift }: Scheduling, now: Date) => `${day} ${shift.end}` < momentText(now)

const titleOf = ({ shift }: Scheduling) => `${shift.name} ${shift.start} - ${shift.end}`

/** The punch that started the work the user is still at. A clock-out forgotten yesterday doesn't count for ever. */
function startOfWork(user: Person, now: Date): Punch | undefined {
  const last = punches.findLast(({ userId }) => userId === user.id)
  const hours = last ? (now.getTime() - readDate(`${last.day} ${last.time}`).getTime()) / 3_600_000 : 0
  // After clocking in at 08:30 the user is still at work at midnight, 15.5 hours later, and the
  // next punch has to be a clock-out. From 00:30 on, 16 hours later, a new clock-in is expected
  // instead.
  return last?.clockInType === 'IN' && hours < 16 ? last : undefined
}

function verdictOn({ data, user, now }: { data: ClockInLog; user: Person; now: Date }): ClockInVerdict {
  // The type has to be the one that is due: OUT while work is running, IN otherwise.
  if (data.clockInType !== (startOfWork(user, now) ? 'OUT' : 'IN')) {
    throw new Refusal(data.clockInType === 'IN' ? '您已打过上班卡' : '您还没有打上班卡')
  }
  // Being inside one of the fences is enough, whichever shift it is for.
  if (!Object.values(fences).some(({ points }) => isWithin(data, points))) throw new Refusal('您不在打卡范围内')
  const scheduling = schedulings.find(({ id, userId }) => id === data.schedulingId && userId === user.id)
  // Without a shift of the user's own there is nothing to be late for.
  if (!scheduling) return 'SUCCESS'
  // Counted from midnight of the shift's day, not of the punch's. Leaving a shift that ends at
  // 22:00 at ten past midnight gives 1450 against 1320, so it isn't taken for a very early punch.
  const sinceMidnight = readDate(`${data.day} ${data.time}`).getTime() - readDate(scheduling.day).getTime()
  return judge(data.clockInType, scheduling.shift, Math.floor(sinceMidnight / 60_000))
}

const typeTexts: Record<ClockInType, string> = { IN: '上班', OUT: '下班' }
const verdictTexts: Record<ClockInVerdict, string> = {
  SUCCESS: '正常',
  BELATE: '迟到',
  EARLYOUT: '早退',
  ABSENTEEISM: '旷工'
}

export const recordOf = ({ id, clockInType, time, verdict, address }: Punch): ClockRecord => ({
  id,
  clockInType,
  clockInTypeStr: typeTexts[clockInType],
  time,
  status: verdict === 'SUCCESS' ? 'NORMAL' : verdict,
  statusComment: verdictTexts[verdict],
  address
})

const punchesOn = (user: Person, day: string) => punches.filter((punch) => punch.userId === user.id && punch.day === day)

export const punchDayOf = (user: Person, day: string) => ({
  date: day.slice(5),
  week: weekdayText(readDate(day)).replace('星期', '周'),
  children: punchesOn(user, day).map(recordOf)
})

const dayStatuses: Record<ClockInVerdict, AttendanceDayStatus> = {
  SUCCESS: 'NORMAL',
  BELATE: 'BE_LATE',
  EARLYOUT: 'EARLY_OUT',
  ABSENTEEISM: 'ABSENTEEISM'
}

/** Whether somebody came late, or left early: also who misses half the shift did. */
export const isAmiss = (type: ClockInType) => (punch: Punch) => punch.clockInType === type && punch.verdict !== 'SUCCESS'

/**
 * attendanceOn takes the first of these that occurs, so the order decides what a day with several
 * verdicts counts as.
 */
const worstFirst: ClockInVerdict[] = ['ABSENTEEISM', 'BELATE', 'EARLYOUT', 'SUCCESS']

export const punchesFor = (shift: Scheduling) => punches.filter(({ schedulingId }) => schedulingId === shift.id)

/** Whether somebody has forgotten a punch of shifts that are over, or wasn't there. */
export const lackPunches = (shifts: Scheduling[], now: Date) =>
  shifts.some((shift) => shift.day < dayText(now) && punchesFor(shift).length < 2)

/** What the day counts as for the user, by the worst of its punches; nothing while that is open. */
export function attendanceOn(user: Person, day: string, now: Date) {
  // Leave goes before the check for missing punches, or each day of leave with a shift would count
  // as absence.
  if (isOnLeave(user.id, day)) return { date: day, status: 'LEAVE' as const, info: '请假' }
  const shifts = shiftsOn(user.id, day)
  // Has the same status as an absence and differs just in the text. Today is exempt, since its
  // punches may still come.
  if (lackPunches(shifts, now)) return { date: day, status: 'ABSENTEEISM' as const, info: '缺卡' }
  const made = shifts.flatMap(punchesFor)
  // Finds nothing on a day without shifts or before the first punch of today, and the function
  // then returns undefined, which the month view drops.
  const verdict = worstFirst.find((worst) => made.some((punch) => punch.verdict === worst))
  return verdict && { date: day, status: dayStatuses[verdict], info: verdictTexts[verdict] }
}

/** How long somebody has worked that day, in words: from each clock-in to the clock-out after it, or until now. */
export function workTimeOf(made: Punch[], now: Date): string {
  // In at 08:20 and out at 16:35 adds 995 - 500 = 495 minutes, or 8 hours and 15. A clock-out adds
  // nothing itself; it serves as the end of the punch before it.
  const minutes = made.reduce((sum, { clockInType, day, time }, index) => {
    // A clock-in without a next punch runs until now if the day is today. On a past day it ends at
    // its own time and adds 0.
    const end = made[index + 1]?.time ?? (day === dayText(now) ? timeText(now) : time)
    return clockInType === 'IN' ? sum + minutesOf(end) - minutesOf(time) : sum
  }, 0)
  return minutes ? `${Math.floor(minutes / 60)}小时${minutes % 60}分钟` : ''
}

export const attendance = handlers({
  'api/app/work/clockInApi/getClockInEnclosure': () =>
    new Envelope({
      data: null,
      areas: Object.values(fences).map(({ points }) =>
        points.flatMap(({ latitude, longitude }) => [longitude, latitude]).join()
      )
    }),
  'api/app/work/clockInApi/getClockInType'({ user, now }) {
    const start = startOfWork(user, now)
    if (!start) return { clockInType: 'IN' }
    const scheduling = schedulings.find(({ id }) => id === start.schedulingId)
    return { clockInType: 'OUT', schedulingId: start.schedulingId, showTitle: scheduling && titleOf(scheduling) }
  },
  'api/app/work/clockInApi/schedulingUserList': ({ user, now }) =>
    shiftsOn(user.id, dayText(now))
      .filter(({ id }) => !punches.some(({ schedulingId }) => schedulingId === id))
      // The first is offered: in the evening that isn't the one of the morning.
      .sort((one, other) => Number(isOver(one, now)) - Number(isOver(other, now)))
      .map((scheduling) => ({ schedulingId: scheduling.id, showTitle: titleOf(scheduling) })),
  'api/app/work/clockInApi/verifyClockInLog': verdictOn,
  'api/app/work/clockInApi/saveClockInLog'(call) {
    const { data, user } = call
    // verdictOn runs before the push, so a refusal stores nothing, and startOfWork doesn't yet see
    // the new punch. The spread comes first, so that id, user, address and verdict set here win
    // over fields of the same name in the request.
    punches.push({ ...data, id: newId(), userId: user.id, address: addressAt(data), verdict: verdictOn(call) })
    return null
  },
  'api/app/work/clockInApi/todayClockInLog': ({ user, now }) => punchDayOf(user, dayText(now)),
  'api/app/work/clockInApi/todayClockInLogList': ({ user, now }) => punchesOn(user, dayText(now)).map(recordOf),
  'api/app/work/clockInApi/clockInLogList'({ data, user }) {
    const own = punches.filter(({ userId }) => userId === user.id)
    const days = byDay(own, (punch) => ({ ...recordOf(punch), clockInType: typeTexts[punch.clockInType] }))
    return pageOf(days, data).content
  },
  'api/app/work/workAttendanceLog/getAttendanceLogByMonth'({ data, user, now }) {
    const days = daysIn(data.month)
    const workAttendance = days.flatMap((day) => attendanceOn(user, day, now) ?? [])
    // Counts days, not punches. A day with both a late start and an early end is in both numbers,
    // though its status shows just the worse verdict.
    const countAmiss = (type: ClockInType) => days.filter((day) => punchesOn(user, day).some(isAmiss(type))).length
    return {
      absenteeismNum: workAttendance.filter(({ status }) => status === 'ABSENTEEISM').length,
      beLate: countAmiss('IN'),
      earlyOut: countAmiss('OUT'),
      workAttendance
    }
  },
  'api/app/work/workAttendanceLog/getAttendanceLogByDay'({ data: { day }, user, now }) {
    // The day can be repaired if it is past and counts as ABSENTEEISM, which takes in a forgotten
    // punch as well as half a shift missed.
    const made = punchesOn(user, day)
    const worked = workTimeOf(made, now)
    return {
      day,
      week: weekdayText(readDate(day)),
      workTime: worked && `工作${worked}`,
      clockInList: made.map(recordOf),
      isRepairCheck: day < dayText(now) && attendanceOn(user, day, now)?.status === 'ABSENTEEISM'
    }
  }
})
