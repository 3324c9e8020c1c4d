import type { Received } from '@/core/operations'

export type ApprovalStatus = 'NEW' | 'TODO' | 'ASSESSING' | 'APPROVE' | 'REJECT' | 'WITHDRAWING' | 'WITHDRAW' | 'ASSESS'

export type ApprovalStepState = 'ING' | 'TODO' | 'YES' | 'NO' | 'CLOSE' | 'READ'

/** One person on the way of an application. The first is who made it. */
export interface ApprovalStep {
  userId: string
  userName: string
  avatar?: string
  time?: string
  state: ApprovalStepState
  stateComment: string
  stepType: 'START' | 'APPROVE_TASK' | 'COPY_TASK'
  /** What the person is asked to do; urging needs it. */
  taskId?: string
  content?: string
  /** How far a check by a department has come, where the step is one. */
  status?: 'FINISH_INSPECT' | 'SUBMIT_ASSESS' | 'ASSESS_SUCCESS' | 'ASSESS_FAIL' | 'REPORT_RECEIVED'
  statusComment?: string
}

/** What all applications have in common, whatever they ask for. */
export interface ApprovalRecord {
  id: string
  status: ApprovalStatus
  statusComment: string
  avatar: string
  createTime: string
}

/** The names under which some kinds tell their status. */
export interface ApprovalState {
  approvalStatus: ApprovalStatus
  approvalStatusComment: string
}

/** What a record tells when it is opened by itself. */
export interface ApprovalProcess {
  instanceId: string
  approvalUserList: ApprovalStep[]
}

export interface LeaveRecord extends ApprovalRecord {
  leaveUserName: string
  leaveDate: string
  deptName: string
  leaveTypeId: string
  leaveTypeName: string
  duration: number | string
  leaveUnit: 'DAY' | 'HOUR'
  startTime: string
  endTime: string
  reason: string
  /** Addresses of pictures, joined by commas. */
  image: string
}

const unitTexts: Record<string, string | undefined> = { DAY: '天', HOUR: '小时' }

export const leaveLength = ({ duration, leaveUnit = 'DAY' }: Received<LeaveRecord>) =>
  duration && `${duration}${unitTexts[leaveUnit] ?? leaveUnit}`

/** Someone works on other days: in exchange with a colleague, or with themselves. */
export interface ChangeRecord extends ApprovalRecord {
  fromUserId: string
  fromUserName: string
  fromUserDeptName: string
  toUserId: string
  toUserName: string
  changeDays: number
  changeDateList: string[]
  returnDayList: string[]
  /** The swap in words. */
  description: string
  remark: string
  image?: string
}

/** Somebody has forgotten to clock in or out, and asks for these days to count as worked. */
export interface ReClockInRecord extends ApprovalRecord {
  userName: string
  /** When it was asked for. */
  day: string
  /** YYYY-MM-DD, joined by commas. */
  repairDays: string
  repairDaysNum: number
  repairType: string
  repairTypeComment: string
  repairReasonId: string
  repairReasonName: string
  otherReason: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/approval/commonApi/urging': Once<Get<{ taskId: string }, null>>
    'api/app/approval/commonApi/withdraw': Once<Get<{ instanceId: string }, null>>
  }
}
