/*
 * Types the requests for the attendance figures and merges them into the app-wide `Operations`.
 * Most questions about a single day build on `DeptDay`, with a `type` and paging added where
 * people are listed, while the reports ask with a `ReportPeriod`. Answers share their parts too,
 * as the split of staff is cut from the overview. Nothing here runs.
 */
import type { PageData, PageRequest } from '@/core/paging'

/**
 * Intersected with further fields in the operations below, so a field added here becomes required
 * in all the requests by day.
 */
export interface DeptDay {
  deptId: string
  day: string
}

export interface AttendanceOverview {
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

/**
 * Cut from the overview so that both keep the same field names. `userTypeProportion` leaves
 * `userNum` out, so whoever needs a total there has to get it from the two parts.
 */
export type UserSplit = Pick<AttendanceOverview, 'userNum' | 'managerUserNum' | 'generalUserNum'>

/** What somebody may be to a day, and how punctual they are. */
export type Situation = 'SCHEDULING' | 'CLOCKIN' | 'WAITCLOCKIN' | 'LEAVE' | 'CHANGE' | 'NOSCHEDULING'
/**
 * Goes into the same `type` parameter as `Situation`, so the values of the two must stay distinct.
 */
export type Punctuality = 'NORMAL' | 'BELATE' | 'EARLYOUT'

/**
 * Sent as `type` to `userTypeList` alone. That request names no day, unlike the lists by
 * situation.
 */
export type StaffType = 'ALLUSER' | 'MANAGERUSER' | 'GENERALUSER'

/** The number of people under the words of their level. */
export type Education = Partial<Record<'研究生及以上' | '大学本科' | '大学专科' | '高中及以下', number>>

/**
 * One row serves the lists by day and the list by type of staff. The optional fields may be
 * missing from any row, so test them before showing them.
 */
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
  /**
   * A list, so a row may hold several shifts or none.
   */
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
  | { searchType: 'MONTH'; month: string }
  | { searchType: 'WEEK'; startTime: string; endTime: string }
)

/**
 * Has no id, so two people with the same name, department and post can't be told apart by those
 * fields; don't use the name alone as a key.
 */
export interface ReportedPerson {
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

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/workStatisticsApi/homePageData': Get<DeptDay, AttendanceOverview>
    'api/app/statistics/workStatisticsApi/leaveTypeProportion': Get<
      DeptDay,
      { lableValue: { name: string; value: number }[]; totalNum: number }
    >
    'api/app/statistics/workStatisticsApi/attendanceUserStatistics': Get<
      DeptDay & { type: Situation | Punctuality },
      UserSplit
    >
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
