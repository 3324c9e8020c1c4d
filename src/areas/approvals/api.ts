import type { Get, Post } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'
import type { ApprovalProcess, ApprovalStep, ChangeRecord, LeaveRecord } from '@/shared/approvals/approvals'
import type { UserRef } from '@/shared/people/people'

/** The kinds of approval by the name of their API: what is decided about, and the operation that decides. */
interface ApprovalKinds {
  leaveApi: { record: LeaveRecord; decision: 'leaveApproval' }
  changeApi: { record: ChangeRecord; decision: 'changeApproval' }
}

export type ApprovalApi = keyof ApprovalKinds

/** The user's part in an application. */
export interface TaskRef {
  id: string
  taskId: string
}

export type TaskList = 'todo' | 'history' | 'copyTask'

export interface TaskState extends ApprovalProcess {
  complete: boolean
  /** A decision is asked for in an "APPROVE_TASK" alone. */
  stepType: ApprovalStep['stepType']
  /** Nobody decides after this user. */
  isLastNode: boolean
}

export interface ApprovalDecision {
  approver: readonly string[]
  copyUser: readonly string[]
  taskOperate: 'YES' | 'NO'
  comment: string
  taskId: string
  instanceId: string
}

/** The user's next task of the same kind, if there is one. */
export interface NextTask {
  nextApplyId?: string
  nextTaskId?: string
}

type TaskOperations = {
  [Api in ApprovalApi as `api/app/approval/${Api}/myTaskList`]: Get<
    PageRequest & { type: TaskList },
    PageData<ApprovalKinds[Api]['record'] & TaskRef>
  >
} & {
  [Api in ApprovalApi as `api/app/approval/${Api}/get`]: Get<TaskRef, ApprovalKinds[Api]['record'] & TaskState>
} & {
  [Api in ApprovalApi as `api/app/approval/${Api}/findNextUsers`]: Get<{ instanceId: string }, UserRef[]>
} & {
  [Api in ApprovalApi as `api/app/approval/${Api}/${ApprovalKinds[Api]['decision']}`]: Post<ApprovalDecision, NextTask>
}

/** The paths of the operations that decide. */
export type DecisionPath = {
  [Api in ApprovalApi]: `${Api}/${ApprovalKinds[Api]['decision']}`
}[ApprovalApi]

declare module '@/core/operations' {
  interface Operations extends TaskOperations {}
}
