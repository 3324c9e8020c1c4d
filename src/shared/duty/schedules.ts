import type { ApprovalRecord } from '../approvals/approvals'
import type { UserRef } from '../people/people'

export interface DutyShift {
  /** The shift of the plan that it comes from. */
  planDetailId: string
  /** HH:MM */
  startTime: string
  endTime: string
  users: Pick<UserRef, 'id' | 'name' | 'avatar'>[]
}

/** Whether people work, by the day: YYYY-MM-DD. */
export type DutyDays = Record<string, boolean>

/** Who of a team works when, for a while. */
export interface DutySchedule extends ApprovalRecord {
  name: string
  /** Who has made it, and the same as rows name them. */
  username: string
  createUserName: string
  createUserAvatar: string
  deptName: string
  /** None where the staff were chosen by hand. */
  groupId: string
  groupName: string
  planId: string
  planName: string
  startDay: string
  endDay: string
  days: DutyDays
  /** The days of the month that were typed, joined by commas, and in words. */
  monthRestDay: string
  monthRestDayStr: string
  /** The rules that were on, by their place among them, and in words. */
  weekRestDay: number[]
  weekRestDayStr: string
  plans: DutyShift[]
  peopleNum: number
}
