/*
 * Answers the requests of the clock-in statistics, for a whole department as well as for one
 * person. The department views turn the staff into work days and sort them with the belongs
 * predicates, or group the shifts of a day through plansOn. The views of one person go through the
 * days of a month, look at a single day, or lay what went amiss over the planned calendar. Each
 * handler calls allowClockIns before it reads anything, and a new one has to do the same.
 */
import type { AttendanceDayStatus } from '../../src/areas/duty/clockIn/api'
import type { Irregularity, RankedPerson } from '../../src/areas/figures/attendance/api'
import type { CalendarDay } from '../../src/shared/duty/dayMarks'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { monthOf } from '../approvals/shiftSwaps.ts'
import { personOf, type Person } from '../people/people.ts'
import { attendanceOn, punchDayOf, punchesFor, recordOf, shiftsOn, type Punch } from '../duty/clockIn.ts'
import { recordOfSignIn, signIns } from '../duty/signIn.ts'
import { belongs, countDays, daysOf, groupOf, staffOf, workDayOf, type WorkDay } from './workDays.ts'

/**
 * The handlers ignore what this returns, so a refusal can only stop them by being thrown.
 */
const allowClockIns = (user: Person) => allow(mayUse(user, 'DAKATONGJI'))

/**
 * ABSENTEEISM uses the WAITCLOCKIN predicate, the same group from which the home page takes
 * absenteeismNum; changing one means changing the other.
 */
const irregular: Record<Irregularity, (workDay: WorkDay) => boolean> = {
  ABSENTEEISM: belongs.WAITCLOCKIN,
  BELATE: belongs.BELATE,
  EARLYOUT: belongs.EARLYOUT
}

const workDaysOf = (deptId: string, day: string) => staffOf(deptId).map((person) => workDayOf(person, day))

/** Everybody's first punch of a kind that day, the earliest first. */
function punchesOn(deptId: string, day: string, type: string): Punch[] {
  // Somebody without a punch of this kind yields an empty array, which flatMap drops. Somebody who
  // came in at 08:00 and again at 13:00 contributes the 08:00 punch alone, so the length of the
  // result is a number of people.
  const made = workDaysOf(deptId, day).flatMap(({ punches }) => punches.find(({ clockInType }) => clockInType === type) ?? [])
  // Times are compared as text, which follows the clock as long as hours have two digits. Sorting
  // in place touches no shared list, since flatMap has just made this array.
  return made.sort((one, other) => one.time.localeCompare(other.time))
}

/**
 * The second person is the one asking, and isMy marks their own entry in the list.
 */
const ranked = ({ id, name, avatar, postName }: Person, user: Person): RankedPerson => ({
  id,
  userName: name,
  avatar,
  postName,
  isMy: id === user.id
})

/** The shifts of the day, with the people on them, and whether they have come to it. */
function plansOn(deptId: string, day: string) {
  const shifts = staffOf(deptId).flatMap(({ id }) => shiftsOn(id, day))
  // Schedulings are grouped by shift name, and that name doubles as the planId. Two shifts of the
  // same name therefore fall into one plan, which shows the shift of the first.
  return [...new Set(shifts.map(({ shift }) => shift.name))].map((name) => {
    const staffed = shifts.filter(({ shift }) => shift.name === name)
    // At least one scheduling matches, because the name was taken from this very list. Whether
    // somebody has come is asked per scheduling, so a person on two shifts can be present in one
    // plan and absent in the other.
    return {
      planId: name,
      planName: `${name}计划`,
      shift: staffed[0]!.shift,
      staff: staffed.map((scheduling) => ({ ...personOf(scheduling.userId), hasCome: punchesFor(scheduling).length > 0 }))
    }
  })
}

/** What went otherwise than planned stands in the calendar in place of the plan. */
const amiss: Partial<Record<AttendanceDayStatus, CalendarDay['status']>> = {
  ABSENTEEISM: 'BELATE',
  BE_LATE: 'BELATE',
  EARLY_OUT: 'EARLYOUT'
}

/**
 * The days of the month on which the person counts as clocked in. Both the list of days and
 * monthNumber come from here, so they agree for the same month.
 */
const clockInDays = (userId: string, month: string, now: Date) =>
  daysOf(month, now).filter((day) => belongs.CLOCKIN(workDayOf(personOf(userId), day)))

export const clockInFigures = handlers({
  'api/app/statistics/clockInApi/clockInHomePage'({ data: { deptId, day }, user }) {
    allowClockIns(user)
    // Each figure is the size of one group. Since noClockNum and absenteeismNum ask for the same
    // group, they are equal.
    const count = (type: keyof typeof belongs) => groupOf(deptId, day, type).length
    return {
      schedulingNum: count('SCHEDULING'),
      workNum: count('CLOCKIN'),
      noClockNum: count('WAITCLOCKIN'),
      absenteeismNum: count('WAITCLOCKIN'),
      belateNum: count('BELATE'),
      earlyoutNum: count('EARLYOUT')
    }
  },
  'api/app/statistics/clockInApi/clockInScheduling'({ data: { deptId, day }, user }) {
    allowClockIns(user)
    // The proportion is those who have come over those planned: 3 of 5 people give "3/5". A plan
    // has somebody on it, so the second number isn't 0.
    return plansOn(deptId, day).map(({ planId, planName, shift, staff }) => ({
      planId,
      planName,
      list: [
        {
          className: shift.name,
          classDate: `${shift.start}-${shift.end}`,
          classProportion: `${staff.filter(({ hasCome }) => hasCome).length}/${staff.length}`
        }
      ]
    }))
  },
  'api/app/statistics/clockInApi/getGroupPlan'({ data: { deptId, day, planId }, user }) {
    allowClockIns(user)
    // The planId has to be a shift name as handed out by clockInScheduling. One that doesn't occur
    // that day gives an empty list, not an error.
    return plansOn(deptId, day)
      .filter((plan) => plan.planId === planId)
      .map(({ planName, staff }) => ({
        planId,
        planName,
        list: staff.map(({ id, avatar, name, postName, hasCome }) => ({
          id,
          avatar,
          userName: name,
          postName,
          clockInStatus: hasCome,
          clockInStatusComment: hasCome ? '已打卡' : '未打卡'
        }))
      }))
  },
  'api/app/statistics/clockInApi/abnormalStatistics'({ data: { deptId, day, type }, user }) {
    allowClockIns(user)
    // Somebody with two shifts gets both starts in one string, such as "08:00 14:00".
    return workDaysOf(deptId, day)
      .filter(irregular[type])
      .map(({ person, shifts }) => ({
        userId: person.id,
        avatar: person.avatar,
        userName: person.name,
        postName: person.postName,
        startWorkDate: shifts.map(({ shift }) => shift.start).join(' ')
      }))
  },
  'api/app/statistics/clockInApi/clockInUsreDetail'({ data: { deptId, dateTime }, user }) {
    allowClockIns(user)
    const workDays = workDaysOf(deptId, dateTime)
    // The in and out numbers count people by their first punch of the kind, so a second arrival on
    // the same day doesn't raise them.
    return {
      yesClockNum: workDays.filter(belongs.CLOCKIN).length,
      noClockNum: workDays.filter(belongs.WAITCLOCKIN).length,
      inClockNum: punchesOn(deptId, dateTime, 'IN').length,
      outClockNum: punchesOn(deptId, dateTime, 'OUT').length
    }
  },
  'api/app/statistics/clockInApi/clockInLogAllList'({ data: { deptId, dateTime, type }, user }) {
    allowClockIns(user)
    // Ranks start at 1 and follow the order of punchesOn. Two people with the same time still get
    // different ranks, in the order of the staff list, because sorting is stable.
    return punchesOn(deptId, dateTime, type).map(({ userId, time }, index) => ({
      ...ranked(personOf(userId), user),
      sort: index + 1,
      showTime: time
    }))
  },
  'api/app/statistics/clockInApi/noClockUsersList'({ data: { deptId, dateTime }, user }) {
    allowClockIns(user)
    return workDaysOf(deptId, dateTime)
      .filter(belongs.WAITCLOCKIN)
      .map(({ person }) => ranked(person, user))
  },
  'api/app/statistics/clockInApi/clockUserDetailList'({ data: { deptId, dateTime }, user, now }) {
    allowClockIns(user)
    return staffOf(deptId).map((person) => {
      // Here dateTime is handed to daysOf as a month, whereas in the lists above it is a single
      // day.
      const { ATTENDANCE, ABSENT } = countDays(person, daysOf(dateTime, now), now)
      return { userId: person.id, avatar: person.avatar, userName: person.name, yesClockDays: ATTENDANCE, noClockDays: ABSENT }
    })
  },
  'api/app/statistics/clockInApi/publicUserVo'({ data: { userId, dateTime }, user, now }) {
    allowClockIns(user)
    const { name, avatar, postName } = personOf(userId)
    // Entry year and party membership are computed from the id, so they stay the same on each
    // request. Id 17 gives 2008 + 2 = 2010 and, not being divisible by 3, 否. The id has to be
    // numeric, or the year becomes NaN.
    return {
      name,
      avatar,
      postName,
      monthNumber: clockInDays(userId, dateTime, now).length,
      entryTime: `${2008 + (Number(userId) % 15)}-03-01`,
      partyMember: Number(userId) % 3 ? '否' : '是'
    }
  },
  'api/app/statistics/clockInApi/todayClockInLog'({ data: { userId, dateTime }, user }) {
    allowClockIns(user)
    return punchDayOf(personOf(userId), dateTime)
  },
  'api/app/statistics/clockInApi/userClockInDays'({ data: { userId, month }, user, now }) {
    allowClockIns(user)
    return clockInDays(userId, month, now)
  },
  'api/app/statistics/statisticsCommonApi/calendarMonthUserVo'({ data: { userId, yearMonth }, user, now }) {
    allowClockIns(user)
    const person = personOf(userId)
    const days = daysOf(yearMonth, now)
    const month = countDays(person, days, now)
    // Most of these figures count days, but clockinNumber adds up punches: a day with one arrival
    // and one departure adds 2.
    return {
      avatar: person.avatar,
      userName: person.name,
      postName: person.postName,
      normalDay: month.NORMAL,
      schedulingDay: month.SCHEDULED,
      clockinNumber: days.reduce((sum, day) => sum + workDayOf(person, day).punches.length, 0),
      belateDay: month.BELATE,
      earlyoutDay: month.EARLYOUT,
      noClockinDay: month.ABSENT
    }
  },
  'api/app/statistics/statisticsCommonApi/getMonthData'({ data: { userId, yearMonth }, user, now }) {
    allowClockIns(user)
    const person = personOf(userId)
    return monthOf(person, yearMonth).map((planned) => {
      const attendance = attendanceOn(person, planned.day, now)
      // A day without attendance, or with a status that amiss doesn't list, such as LEAVE or
      // NORMAL, keeps its planned entry. Absence and lateness both become BELATE, so the comment
      // from the attendance is put in along with the status.
      const status = attendance && amiss[attendance.status]
      return status ? { ...planned, status, statusComment: attendance.info } : planned
    })
  },
  'api/app/statistics/statisticsCommonApi/calendarCommon'({ data: { userId, day }, user }) {
    allowClockIns(user)
    const { shifts, punches } = workDayOf(personOf(userId), day)
    // The three lists are independent, so a sign-in shows up even on a day without a shift.
    // Sign-ins are matched on both user and day, and one without a post name is labelled 外出.
    return {
      scheduling: shifts.map(({ id, shift }) => ({ id, name: shift.name, day: `${shift.start}-${shift.end}` })),
      clockInLog: punches.map(recordOf).map(({ id, clockInTypeStr, time, status, statusComment }) => ({
        id,
        time,
        status,
        name: `${clockInTypeStr}打卡`,
        statusCommon: statusComment
      })),
      signLog: signIns
        .filter((signIn) => signIn.userId === userId && signIn.day === day)
        .map(recordOfSignIn)
        .map(({ id, time, clockInTypeStr, scenicPostName }) => ({
          id,
          time,
          name: `${clockInTypeStr}签到`,
          statusCommon: scenicPostName ?? '外出'
        }))
    }
  }
})
