import type { AttendanceUserRow, DeptDay, Punctuality, Situation, StaffType } from '../../src/areas/attendanceFigures/api'
import { dayText, getDayList } from '../../src/core/dates.ts'
import { chance } from '../chance.ts'
import { allow, handlers } from '../handlers.ts'
import { leaveOn } from '../leave/leave.ts'
import { departments, people, type Person } from '../people/people.ts'
import { punches, schedulings, type Punch, type Scheduling } from '../punches/attendance.ts'
import { pageOf } from '../records.ts'
import { swapPartnerOn } from '../shiftSwaps/shiftSwaps.ts'
import { signIns, posts } from '../signIn/signIn.ts'
import { mayUse } from '../functions/functions.ts'

const minutesOf = (time: string) => Number(time.slice(0, 2)) * 60 + Number(time.slice(3, 5))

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
  shifts: schedulings.filter((scheduling) => scheduling.userId === person.id && scheduling.day === day),
  punches: punches.filter((punch) => punch.userId === person.id && punch.day === day)
})

export const staffOf = (deptId: string) => people.filter((person) => person.deptId === deptId)
export const isManager = ({ id }: Person) => people.some(({ leaderId }) => leaderId === id)

const belongs: Record<Situation | Punctuality, (workDay: WorkDay) => boolean> = {
  SCHEDULING: ({ shifts }) => shifts.length > 0,
  CLOCKIN: ({ punches }) => punches.length > 0,
  WAITCLOCKIN: ({ person, day, shifts, punches }) => shifts.length > 0 && !punches.length && !leaveOn(person.id, day),
  LEAVE: ({ person, day }) => Boolean(leaveOn(person.id, day)),
  CHANGE: ({ person, day }) => Boolean(swapPartnerOn(person.id, day)),
  NOSCHEDULING: ({ shifts, punches }) => !shifts.length && punches.length > 0,
  NORMAL: ({ punches }) => punches.length > 0 && punches.every(({ verdict }) => verdict === 'SUCCESS'),
  BELATE: ({ punches }) => punches.some(({ verdict }) => verdict === 'BELATE'),
  EARLYOUT: ({ punches }) => punches.some(({ verdict }) => verdict === 'EARLYOUT')
}

export const groupOf = (deptId: string, day: string, type: Situation | Punctuality) =>
  staffOf(deptId)
    .map((person) => workDayOf(person, day))
    .filter(belongs[type])

/** How far a punch is off its shift, in words. */
function durationOf({ shifts, punches }: WorkDay, verdict: string): string | undefined {
  const punch = punches.find((candidate) => candidate.verdict === verdict)
  const shift = shifts.find(({ id }) => id === punch?.schedulingId)?.shift
  if (!punch || !shift) return undefined
  const minutes = Math.abs(minutesOf(punch.time) - minutesOf(punch.clockInType === 'IN' ? shift.start : shift.end))
  return `${punch.clockInType === 'IN' ? '迟到' : '早退'}${minutes}分钟`
}

const badges = { NOCLOCKIN: '未打卡', NORMAL: '正常', BELATE: '迟到', EARLYOUT: '早退', NOWORK: '休息' }

function badgeOf(workDay: WorkDay): keyof typeof badges {
  if (!workDay.punches.length) return workDay.shifts.length ? 'NOCLOCKIN' : 'NOWORK'
  return (['BELATE', 'EARLYOUT'] as const).find((type) => belongs[type](workDay)) ?? 'NORMAL'
}

function rowOf(workDay: WorkDay, type?: Situation | Punctuality): AttendanceUserRow {
  const { person, day, shifts } = workDay
  const { id, name, avatar, deptName, postName } = person
  const badge = badgeOf(workDay)
  const partner = type === 'CHANGE' ? swapPartnerOn(id, day) : undefined
  return {
    ...{ id, userId: id, name, avatar, deptName, postName },
    clockInStatus: [badge],
    clockInStatusCommon: [badges[badge]],
    schedulingList: shifts.map(({ id, shift }) => ({
      id,
      className: shift.name,
      startWorkDate: shift.start,
      endWorkDate: shift.end
    })),
    leaveTypeName: leaveOn(id, day)?.name,
    ...(partner && { toUserName: partner.name, toUserAvatar: partner.avatar, toUserDeptName: partner.deptName }),
    durationComment: durationOf(workDay, type ?? '')
  }
}

export const splitOf = (persons: Person[]) => {
  const managerUserNum = persons.filter(isManager).length
  return { userNum: persons.length, managerUserNum, generalUserNum: persons.length - managerUserNum }
}

/** Whoever may read the figures of attendance. */
export const allowAttendance = (user: Person) => allow(mayUse(user, 'KAOQINTONGJI'))

const staffTypes: Record<StaffType, (person: Person) => boolean> = {
  ALLUSER: () => true,
  MANAGERUSER: isManager,
  GENERALUSER: (person) => !isManager(person)
}

const levels = ['研究生及以上', '大学本科', '大学专科', '高中及以下'] as const
const levelOf = (person: Person) => {
  const luck = chance(Number(person.id), 7) + (isManager(person) ? -0.4 : 0.1)
  return levels[luck < 0 ? 0 : luck < 0.35 ? 1 : luck < 0.7 ? 2 : 3]
}

/** How many people have been at their post that day. */
export const arrivalsOn = (day: string) => signIns.filter((signIn) => signIn.day === day && signIn.signType === 'ARRIVEPOST')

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
    scenicPostNum: posts.length,
    postUserNum: posts.reduce((sum, { postUserNum }) => sum + postUserNum, 0),
    arrivedPostNum: new Set(arrivalsOn(day).map(({ userId }) => userId)).size
  }
}

/** The days that a report is about, up to today. */
function daysOf(period: { searchType: string } & Partial<Record<'month' | 'startTime' | 'endTime', string>>, now: Date) {
  const { month = '', startTime = '', endTime = '' } = period
  const [year, monthOfYear] = month.split('-').map(Number)
  const [first, last] =
    period.searchType === 'MONTH' ? [`${month}-01`, dayText(new Date(year!, monthOfYear!, 0))] : [startTime, endTime]
  return getDayList(first, last).filter((day) => day <= dayText(now))
}

function monthOfPerson(person: Person, days: string[], today: string) {
  const workDays = days.map((day) => workDayOf(person, day))
  const count = (belongs: (workDay: WorkDay) => boolean) => workDays.filter(belongs).length
  return {
    ATTENDANCE: count(belongs.CLOCKIN),
    REST: count(({ shifts }) => !shifts.length),
    BELATE: count(belongs.BELATE),
    EARLYOUT: count(belongs.EARLYOUT),
    NOCLOCK: count((workDay) => workDay.day < today && belongs.WAITCLOCKIN(workDay))
  }
}

const reportKinds = { ATTENDANCE: '出勤人数', REST: '休息人数', BELATE: '迟到人数', EARLYOUT: '早退人数', NOCLOCK: '缺卡人数' }

export const attendanceFigures = handlers({
  'api/app/common/commonApi/userDeptList': ({ user }) =>
    departments
      .filter(({ unitId }) => unitId === user.unitId)
      .sort((one, other) => Number(other.id === user.deptId) - Number(one.id === user.deptId))
      .map(({ id, deptName }) => ({ id, name: deptName })),
  'api/app/common/commonApi/scenicSpotTree': () => [],
  'api/app/statistics/workStatisticsApi/homePageData'({ data, user }) {
    allowAttendance(user)
    return overview(data)
  },
  'api/app/statistics/workStatisticsApi/leaveTypeProportion'({ data: { deptId, day }, user }) {
    allowAttendance(user)
    const reasons = groupOf(deptId, day, 'LEAVE').map(({ person }) => leaveOn(person.id, day)!.name)
    const lableValue = [...new Set(reasons)].map((name) => ({ name, value: reasons.filter((reason) => reason === name).length }))
    return { lableValue, totalNum: reasons.length }
  },
  'api/app/statistics/workStatisticsApi/attendanceUserStatistics'({ data: { deptId, day, type }, user }) {
    allowAttendance(user)
    return splitOf(groupOf(deptId, day, type).map(({ person }) => person))
  },
  'api/app/statistics/workStatisticsApi/attendanceUserList'({ data, user }) {
    allowAttendance(user)
    const rows = groupOf(data.deptId, data.day, data.type)
    return pageOf(rows.map((workDay) => rowOf(workDay, data.type)), data)
  },
  'api/app/statistics/workStatisticsApi/monthStatistics'({ data, user, now }) {
    allowAttendance(user)
    const months = staffOf(data.deptId).map((person) => monthOfPerson(person, daysOf(data, now), dayText(now)))
    return (Object.keys(reportKinds) as (keyof typeof reportKinds)[]).map((id) => ({
      id,
      name: reportKinds[id],
      number: months.filter((month) => month[id]).length
    }))
  },
  'api/app/statistics/workStatisticsApi/monthUserStatistics'({ data, user, now }) {
    allowAttendance(user)
    const kind = data.type as keyof typeof reportKinds
    return staffOf(data.deptId)
      .map((person) => ({ person, month: monthOfPerson(person, daysOf(data, now), dayText(now)) }))
      .filter(({ month }) => month[kind])
      .map(({ person: { name, avatar, deptName, postName }, month }) => ({
        ...{ name, avatar, deptName, postName },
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
    return levels.map((level) => ({ [level]: staff.filter((other) => other === level).length }))
  },
  'api/app/statistics/workStatisticsApi/userTypeList'({ data, user, now }) {
    allowAttendance(user)
    const staff = staffOf(data.deptId).filter(staffTypes[data.type])
    return pageOf(staff.map((person) => rowOf(workDayOf(person, dayText(now)))), data)
  }
})
