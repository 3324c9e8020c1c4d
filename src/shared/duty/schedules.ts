import type { ApprovalRecord } from '../approvals/approvals'
import type { UserRef } from '../people/people'

export interface DutyShift {
  /** HH:MM */
  startTime: string
  endTime: string
  users: Pick<UserRef, 'id' | 'name' | 'avatar'>[]
}

/** Who of a team works when, for a while. */
export interface DutySchedule extends ApprovalRecord {
  name: string
  /** Who has made it, and the same as rows name them. */
  username: string
  createUserName: string
  createUserAvatar: string
  deptName: string
  groupName: string
  planName: string
  startDay: string
  endDay: string
  /** Whether people work, by the day. */
  days: Record<string, boolean>
  /** The days in words: by their number in the month, and by the weekday. */
  monthRestDayStr: string
  weekRestDayStr: string
  plans: DutyShift[]
}
