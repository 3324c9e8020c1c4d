/*
 * Answers the requests behind the attendance statistics: totals for a department on one day, the
 * people behind a total, and counts over a month or a range of days. Day figures come from work
 * days tested by the belongs predicates or from groupOf, period figures from countDays over
 * reportedDays. The people lists are built by rowOf and cut to a page last. Apart from the plain
 * department list, each handler calls allowAttendance before it computes anything.
 */
import type { AttendanceUserRow, DeptDay, Punctuality, Situation, StaffType } from '../../src/areas/figures/attendance/api'
import type { AttendanceDayStatus } from '../../src/areas/duty/clockIn/api'
import { dayText, getDayList } from '../../src/core/dates.ts'
import { chance } from '../chance.ts'
import { handlers } from '../handlers.ts'
import { leaveOn } from '../approvals/leave.ts'
import { attendanceOn, isAmiss } from '../duty/clockIn.ts'
import { getNow } from '../moments.ts'
import { departments, type Person } from '../people/people.ts'
import { pageOf } from '../records.ts'
import { swapPartnerOn } from '../approvals/shiftSwaps.ts'
import { staffing } from './posts.ts'
import {
  allowAttendance,
  belongs,
  countDays,
  daysOf,
  groupOf,
  isManager,
  staffOf,
  workDayOf,
  type WorkDay
} from './workDays.ts'

/**
 * Minutes since midnight, read from fixed character positions: "08:30" gives 8 * 60 + 30 = 510.
 * The hour needs its leading zero, since "8:30" would give NaN.
 */
const minutesOf = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3, 5))

/** How far a punch is off its shift, in words. */
function durationOf({ shifts, punches }: WorkDay, type: 'BELATE' | 'EARLYOUT'): string | undefined {
  // Only the first amiss punch of the asked kind is described, even if a second shift that day was
  // missed by some minutes too.
  const punch = punches.find(isAmiss(type === 'BELATE' ? 'IN' : 'OUT'))
  // A day can hold several shifts, so the punch is measured against the one it was made for, found
  // by schedulingId.
  const shift = shifts.find(({ id }) => id === punch?.schedulingId)?.shift
  if (!punch || !shift) return undefined
  // A late arrival lies after the start and an early departure before the end, so the sign is
  // dropped and the wording tells them apart. Arriving at 08:42 for an 08:30 start gives 522 - 510
  // = 12 and reads 迟到12分钟.
  const minutes = Math.abs(minutesOf(punch.time) - minutesOf(punch.clockInType === 'IN' ? shift.start : shift.end))
  return `${punch.clockInType === 'IN' ? '迟到' : '早退'}${minutes}分钟`
}

/**
 * Translates calendar statuses into the codes used in the rows. LEAVE and TEMPORARILY_TRANSFER
 * share NOWORK, so the code alone can't distinguish them; the text beside it comes from the
 * calendar entry.
 */
const badges: Record<AttendanceDayStatus, string> = {
  ABSENTEEISM: 'NOCLOCKIN',
  BE_LATE: 'BELATE',
  EARLY_OUT: 'EARLYOUT',
  LEAVE: 'NOWORK',
  TEMPORARILY_TRANSFER: 'NOWORK',
  NORMAL: 'NORMAL'
}

/** What the person's own calendar says, as far as it does. */
function badgeOf({ person, day, shifts, punches }: WorkDay): [status: string, text: string] {
  // The calendar entry wins over the raw data. Without one, any punch makes the day NORMAL; with
  // no punch, a shift gives NOCLOCKIN and no shift gives NOWORK.
  const attendance = attendanceOn(person, day, getNow())
  if (attendance) return [badges[attendance.status], attendance.info]
  if (punches.length) return ['NORMAL', '正常']
  return shifts.length ? ['NOCLOCKIN', '未打卡'] : ['NOWORK', '休息']
}

/**
 * The type is the group the list was asked for, and it decides on the extras: the swap partner is
 * looked up just for CHANGE, the minutes just for BELATE and EARLYOUT. Called without a type, the
 * row carries neither.
 */
function rowOf(workDay: WorkDay, type?: Situation | Punctuality): AttendanceUserRow {
  const { person, day, shifts } = workDay
  const { id, name, avatar, deptName, postName } = person
  const [status, text] = badgeOf(workDay)
  const partner = type === 'CHANGE' ? swapPartnerOn(id, day) : undefined
  return {
    id,
    userId: id,
    name,
    avatar,
    deptName,
    postName,
    clockInStatus: [status],
    clockInStatusCommon: [text],
    schedulingList: shifts.map(({ id, shift }) => ({
      id,
      className: shift.name,
      startWorkDate: shift.start,
      endWorkDate: shift.end
    })),
    leaveTypeName: leaveOn(id, day)?.name,
    ...(partner && { toUserName: partner.name, toUserAvatar: partner.avatar, toUserDeptName: partner.deptName }),
    durationComment: type === 'BELATE' || type === 'EARLYOUT' ? durationOf(workDay, type) : undefined
  }
}

/**
 * General staff are the remainder after the managers, so the two parts add up to userNum, also for
 * an empty list.
 */
const splitOf = (persons: Person[]) => {
  const managerUserNum = persons.filter(isManager).length
  return { userNum: persons.length, managerUserNum, generalUserNum: persons.length - managerUserNum }
}

const staffTypes: Record<StaffType, (person: Person) => boolean> = {
  ALLUSER: () => true,
  MANAGERUSER: isManager,
  GENERALUSER: (person) => !isManager(person)
}

/**
 * The order counts twice: levelOf picks by index, and the education figures are answered in this
 * sequence.
 */
const levels = ['研究生及以上', '大学本科', '大学专科', '高中及以下'] as const
const levelOf = (person: Person) => {
  // The level isn't read from the person but derived from chance, shifted down for managers and
  // slightly up for others. With a chance of 0.3 a manager lands at -0.1 and gets index 0, anyone
  // else at 0.4 and gets index 2.
  const luck = chance(Number(person.id), 7) + (isManager(person) ? -0.4 : 0.1)
  return levels[luck < 0 ? 0 : luck < 0.35 ? 1 : luck < 0.7 ? 2 : 3]
}

/**
 * The work days are built once and then filtered anew for each figure, so all counts rest on the
 * same data. The staffing figures are given the day but no department.
 */
function overview({ deptId, day }: DeptDay) {
  const workDays = staffOf(deptId).map((person) => workDayOf(person, day))
  const count = (type: Situation | Punctuality) => workDays.filter(belongs[type]).length
  return {
    ...splitOf(staffOf(deptId)),
    schedulingUserNum: count('SCHEDULING'),
    clockInUserNum: count('CLOCKIN'),
    waitClockInUserNum: count('WAITCLOCKIN'),
    noSchedulingUserNum: count('NOSCHEDULING'),
    leaveUserNum: count('LEAVE'),
    changeUserNum: count('CHANGE'),
    normalNum: count('NORMAL'),
    belateNum: count('BELATE'),
    earlyoutNum: count('EARLYOUT'),
    ...staffing(day)
  }
}

/**
 * A month takes precedence over a start and end. A range is cut off after today, so days to come
 * aren't counted; the comparison is on text and needs day strings that sort in date order.
 */
const reportedDays = (period: Partial<Record<'month' | 'startTime' | 'endTime', string>>, now: Date) =>
  period.month
    ? daysOf(period.month, now)
    : getDayList(period.startTime ?? '', period.endTime ?? '').filter((day) => day <= dayText(now))

/**
 * The keys must be fields of what countDays returns, because the month reports index its result
 * with them. Their order is the order of the answer.
 */
const reportKinds = { ATTENDANCE: '出勤人数', REST: '休息人数', BELATE: '迟到人数', EARLYOUT: '早退人数', NOCLOCK: '缺卡人数' }

export const attendanceFigures = handlers({
  'api/app/common/commonApi/userDeptList': ({ user }) =>
    departments
      .filter(({ unitId }) => unitId === user.unitId)
      .sort((one, other) => Number(other.id === user.deptId) - Number(one.id === user.deptId))
      .map(({ id, deptName }) => ({ id, name: deptName })),
  'api/app/statistics/workStatisticsApi/homePageData'({ data, user }) {
    allowAttendance(user)
    return overview(data)
  },
  'api/app/statistics/workStatisticsApi/leaveTypeProportion'({ data: { deptId, day }, user }) {
    allowAttendance(user)
    // The assertion relies on leaveOn finding a leave for everybody in the LEAVE group; a member
    // without one would make this throw.
    const reasons = groupOf(deptId, day, 'LEAVE').map(({ person }) => leaveOn(person.id, day)!.name)
    // Each distinct leave name appears once, in the order first met. Two people on one kind and
    // one on another give the values 2 and 1, with a totalNum of 3.
    const lableValue = [...new Set(reasons)].map((name) => ({
      name,
      value: reasons.filter((reason) => reason === name).length
    }))
    return { lableValue, totalNum: reasons.length }
  },
  'api/app/statistics/workStatisticsApi/attendanceUserStatistics'({ data: { deptId, day, type }, user }) {
    allowAttendance(user)
    return splitOf(groupOf(deptId, day, type).map(({ person }) => person))
  },
  'api/app/statistics/workStatisticsApi/attendanceUserList'({ data, user }) {
    allowAttendance(user)
    const rows = groupOf(data.deptId, data.day, data.type)
    return pageOf(
      rows.map((workDay) => rowOf(workDay, data.type)),
      data
    )
  },
  'api/app/statistics/workStatisticsApi/monthStatistics'({ data, user, now }) {
    allowAttendance(user)
    const months = staffOf(data.deptId).map((person) => countDays(person, reportedDays(data, now), now))
    // These are numbers of people, not of days: somebody late three times in the period adds 1 to
    // BELATE, and may be counted under other kinds as well.
    return (Object.keys(reportKinds) as (keyof typeof reportKinds)[]).map((id) => ({
      id,
      name: reportKinds[id],
      number: months.filter((month) => month[id]).length
    }))
  },
  'api/app/statistics/workStatisticsApi/monthUserStatistics'({ data, user, now }) {
    allowAttendance(user)
    const kind = data.type as keyof typeof reportKinds
    // Keeps the people whose count for the kind isn't zero, the same test as in monthStatistics,
    // so for the same department and period the list is as long as the number shown there.
    return staffOf(data.deptId)
      .map((person) => ({ person, month: countDays(person, reportedDays(data, now), now) }))
      .filter(({ month }) => month[kind])
      .map(({ person: { name, avatar, deptName, postName }, month }) => ({
        name,
        avatar,
        deptName,
        postName,
        clockinDay: month.ATTENDANCE,
        restDay: month.REST,
        belateDay: month.BELATE,
        earlyoutDay: month.EARLYOUT,
        noClockinDay: month.NOCLOCK
      }))
  },
  'api/app/statistics/workStatisticsApi/userTypeProportion'({ data, user }) {
    allowAttendance(user)
    const { managerUserNum, generalUserNum } = splitOf(staffOf(data.deptId))
    return { managerUserNum, generalUserNum }
  },
  'api/app/statistics/workStatisticsApi/userEducationProportion'({ data, user }) {
    allowAttendance(user)
    const staff = staffOf(data.deptId).map(levelOf)
    // Each level becomes an object of its own with the level as its single key, and a level nobody
    // has still appears with 0.
    return levels.map((level) => ({ [level]: staff.filter((other) => other === level).length }))
  },
  'api/app/statistics/workStatisticsApi/userTypeList'({ data, user, now }) {
    allowAttendance(user)
    // The list is narrowed by staff type, but its rows show how each person stands today, as no
    // day is taken from the request.
    const staff = staffOf(data.deptId).filter(staffTypes[data.type])
    return pageOf(
      staff.map((person) => rowOf(workDayOf(person, dayText(now)))),
      data
    )
  }
})
