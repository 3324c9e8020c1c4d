import type { Once } from '@/core/operations'
import type { DayOf, PageData, PageRequest } from '@/core/paging'
import type { Place } from '@/core/points'
import type { CalendarDay } from '@/shared/duty/dayMarks'
import type { ClockRecord } from '@/shared/punches/punch'

export interface DeptDay {
  deptId: string
  day: string
}

interface AttendanceOverview {
  userNum: number
  managerUserNum: number
  generalUserNum: number
  schedulingUserNum: number
  clockInUserNum: number
  waitClockInUserNum: number
  noSchedulingUserNum: number
  leaveUserNum: number
  changeUserNum: number
  normalNum: number
  belateNum: number
  earlyoutNum: number
  scenicPostNum: number
  postUserNum: number
  arrivedPostNum: number
}

export type UserSplit = Pick<AttendanceOverview, 'userNum' | 'managerUserNum' | 'generalUserNum'>

/** What somebody may be to a day, and how punctual they are. */
export type Situation = 'SCHEDULING' | 'CLOCKIN' | 'WAITCLOCKIN' | 'LEAVE' | 'CHANGE' | 'NOSCHEDULING'
export type Punctuality = 'NORMAL' | 'BELATE' | 'EARLYOUT'

export type StaffType = 'ALLUSER' | 'MANAGERUSER' | 'GENERALUSER'

/** The number of people under the words of their level. */
type Education = Partial<Record<'研究生及以上' | '大学本科' | '大学专科' | '高中及以下', number>>

export interface AttendanceUserRow {
  id: string
  userId: string
  name: string
  avatar: string
  deptName: string
  postName: string
  /** The first says what the badge looks like and reads. */
  clockInStatus: string[]
  clockInStatusCommon: string[]
  schedulingList: { id: string; className: string; startWorkDate: string; endWorkDate: string }[]
  leaveTypeName?: string
  toUserAvatar?: string
  toUserName?: string
  toUserDeptName?: string
  /** How late or how early, in words. */
  durationComment?: string
}

/** A month, or the days of a week. */
export type ReportPeriod = { deptId: string } & (
  { searchType: 'MONTH'; month: string } | { searchType: 'WEEK'; startTime: string; endTime: string }
)

interface ReportedPerson {
  avatar: string
  name: string
  deptName: string
  postName: string
  clockinDay: number
  restDay: number
  belateDay: number
  earlyoutDay: number
  noClockinDay: number
}

interface PersonMonth {
  avatar: string
  userName: string
  postName: string
  normalDay: number
  schedulingDay: number
  clockinNumber: number
  belateDay: number
  earlyoutDay: number
  noClockinDay: number
}

/** Everything recorded on somebody's day. */
export interface PersonDay {
  clockInLog: { id: string; name: string; time: string; status: string; statusCommon: string }[]
  signLog: { id: string; name: string; time: string; statusCommon: string }[]
  /** The shifts, whose "day" is their time. */
  scheduling: { id: string; name: string; day: string }[]
}

/** Whoever isn't where they should be: not there yet, late, or gone early. */
export type Irregularity = 'ABSENTEEISM' | 'BELATE' | 'EARLYOUT'

interface ClockInCounts {
  schedulingNum: number
  workNum: number
  noClockNum: number
  absenteeismNum: number
  belateNum: number
  earlyoutNum: number
}

interface PlannedPerson {
  id: string
  userId?: string
  avatar: string
  userName: string
  postName: string
  /** Whether they have clocked in, and in words. */
  clockInStatus: boolean
  clockInStatusComment: string
}

/** A day, or a month as YYYY-MM. */
interface DeptMoment {
  deptId: string
  dateTime: string
}

/** What somebody has done that others are ranked by. */
export interface RankedPerson {
  id: string
  /** The rank; missing or 0 where there is none. */
  sort?: number
  avatar: string
  userName?: string
  name?: string
  postName?: string
  showTime?: string
  isMy: boolean
}

export interface SpotDay {
  scenicSpotId: string
  day: string
}

interface PostStaffing {
  id: string
  scenicPostName: string
  image: string
  startTime: string
  endTime: string
  postUserNum: number
  arrivedNum: number
  scenicSpotName: string
}

/** Somebody who signed in at a post, and where. */
interface PostArrival extends Place {
  id: string
  userId?: string
  userName: string
  avatar: string
  signTime: string
  signTypeCommon: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/workStatisticsApi/scenicPostData': Get<
      SpotDay,
      Pick<AttendanceOverview, 'scenicPostNum' | 'postUserNum' | 'arrivedPostNum'>
    >
    'api/app/statistics/workStatisticsApi/scenicPostList': Get<SpotDay & PageRequest, PageData<PostStaffing>>
    'api/app/statistics/workStatisticsApi/scenicPostDetail': Get<
      SpotDay & { id: string },
      Place & Pick<PostStaffing, 'postUserNum' | 'arrivedNum' | 'startTime'> & { signLogList: PostArrival[] }
    >
    'api/app/work/workAttendanceLog/exportExcel': Once<Get<{ startDay: string; endDay: string; deptId: string }, null>>
    'api/app/work/workAttendanceLog/logList': Get<
      PageRequest,
      PageData<{ startTime: string; endTime: string; deptName: string; url: string }>
    >
    'api/app/statistics/clockInApi/clockInHomePage': Get<DeptDay, ClockInCounts>
    /** The plans of the day; a class names its times, and how many of its people are there, as 3/5. */
    'api/app/statistics/clockInApi/clockInScheduling': Get<
      DeptDay,
      { planId: string; planName: string; list: { className: string; classDate: string; classProportion?: string }[] }[]
    >
    'api/app/statistics/clockInApi/abnormalStatistics': Get<
      DeptDay & { type: Irregularity },
      { userId: string; avatar: string; userName: string; postName: string; startWorkDate: string }[]
    >
    'api/app/statistics/clockInApi/getGroupPlan': Get<
      DeptDay & { planId: string },
      { planId: string; planName: string; list: PlannedPerson[] }[]
    >
    'api/app/statistics/clockInApi/clockInUsreDetail': Get<
      DeptMoment,
      { yesClockNum: number; noClockNum: number; inClockNum: number; outClockNum: number }
    >
    'api/app/statistics/clockInApi/clockInLogAllList': Get<DeptMoment & { type: 'IN' | 'OUT' }, RankedPerson[]>
    'api/app/statistics/clockInApi/noClockUsersList': Get<DeptMoment, RankedPerson[]>
    'api/app/statistics/clockInApi/clockUserDetailList': Get<
      DeptMoment,
      { userId: string; avatar: string; userName: string; yesClockDays: number; noClockDays: number }[]
    >
    'api/app/statistics/statisticsCommonApi/calendarMonthUserVo': Get<{ userId: string; yearMonth: string }, PersonMonth>
    'api/app/statistics/statisticsCommonApi/getMonthData': Get<{ userId: string; yearMonth: string }, CalendarDay[]>
    'api/app/statistics/statisticsCommonApi/calendarCommon': Get<{ userId: string; day: string }, PersonDay>
    /** What the staff register says, and on how many days of the month they clocked in. */
    'api/app/statistics/clockInApi/publicUserVo': Get<
      { userId: string; dateTime: string },
      { avatar: string; name: string; postName: string; monthNumber: number; entryTime: string; partyMember: string }
    >
    'api/app/statistics/clockInApi/todayClockInLog': Get<{ userId: string; dateTime: string }, DayOf<ClockRecord>>
    'api/app/statistics/clockInApi/userClockInDays': Get<{ userId: string; month: string }, string[]>
    'api/app/statistics/workStatisticsApi/homePageData': Get<DeptDay, AttendanceOverview>
    'api/app/statistics/workStatisticsApi/leaveTypeProportion': Get<
      DeptDay,
      { lableValue: { name: string; value: number }[]; totalNum: number }
    >
    'api/app/statistics/workStatisticsApi/attendanceUserStatistics': Get<DeptDay & { type: Situation | Punctuality }, UserSplit>
    'api/app/statistics/workStatisticsApi/attendanceUserList': Get<
      DeptDay & PageRequest & { type: Situation | Punctuality },
      PageData<AttendanceUserRow>
    >
    /** How many people there were of each kind, as those who were late. */
    'api/app/statistics/workStatisticsApi/monthStatistics': Get<ReportPeriod, { id: string; name: string; number: number }[]>
    'api/app/statistics/workStatisticsApi/monthUserStatistics': Get<ReportPeriod & { type: string }, ReportedPerson[]>
    'api/app/statistics/workStatisticsApi/userTypeProportion': Get<{ deptId: string }, Omit<UserSplit, 'userNum'>>
    'api/app/statistics/workStatisticsApi/userEducationProportion': Get<{ deptId: string }, Education[]>
    'api/app/statistics/workStatisticsApi/userTypeList': Get<
      { deptId: string } & PageRequest & { type: StaffType },
      PageData<AttendanceUserRow>
    >
  }
}
