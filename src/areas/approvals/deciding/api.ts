import type { Get, Once, Post } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'
import type {
  ApprovalProcess,
  ApprovalRecord,
  ApprovalState,
  ApprovalStep,
  ChangeRecord,
  LeaveRecord,
  ReClockInRecord
} from '@/shared/approvals/approvals'
import type { DutySchedule } from '@/shared/duty/schedules'
import type { Requisition } from '@/shared/materials/requisitions'
import type { UserRef } from '@/shared/people/people'

/** These tell their status under other names. */
type OtherRecord = Omit<ApprovalRecord, 'status' | 'statusComment'> & ApprovalState

/** A repair that is done, as far as who did it is concerned. */
export interface FinishedWorkOrder extends OtherRecord {
  title: string
  /** The fault: who has reported it, and the photos of it, joined by commas. */
  createUserName: string
  createUserPostName: string
  description: string
  image: string
  /** The repair, likewise. */
  finishUserName: string
  finishTime: string
  /** In words. */
  useTime: string
  handleReason: string
  handleRemark: string
  handleImage: string
}

/** A department has put right what an inspection found wrong. */
export interface Rectification extends OtherRecord {
  /** Who says so. */
  createUserName: string
  createUserPost: string
  issueDeptName: string
  issueDate: string
  endDate: string
  rectificationDeptName: string
  managerName: string
  approvalContent: string
  /** The notice, as HTML. */
  content: string
}

/** The kinds of approval by the name of their API: what is decided about, and the operation that decides. */
interface ApprovalKinds {
  leaveApi: { record: LeaveRecord; decision: 'leaveApproval' }
  changeApi: { record: ChangeRecord; decision: 'changeApproval' }
  workOrderApi: { record: FinishedWorkOrder; decision: 'workOrderApproval' }
  schedulingApi: { record: DutySchedule; decision: 'changeApproval' }
  materialApplyApi: { record: Requisition & ApprovalState; decision: 'materialApplyApproval' }
  materialTemporaryApplyApi: { record: Requisition & ApprovalState; decision: 'materialApplyApproval' }
  materialSparePartApi: { record: Requisition; decision: 'materialSparePartApplyApproval' }
  rectificationNoticeApi: { record: Rectification; decision: 'workOrderApproval' }
  repairCheckApi: { record: ReClockInRecord; decision: 'approval' }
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

export type Decision = 'YES' | 'NO'

export interface ApprovalDecision {
  approver: readonly string[]
  copyUser: readonly string[]
  taskOperate: Decision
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
  [Api in ApprovalApi as `api/app/approval/${Api}/${ApprovalKinds[Api]['decision']}`]: Once<Post<ApprovalDecision, NextTask>>
}

/** The paths of the operations that decide. */
export type DecisionPath = {
  [Api in ApprovalApi]: `${Api}/${ApprovalKinds[Api]['decision']}`
}[ApprovalApi]

declare module '@/core/operations' {
  interface Operations extends TaskOperations {}
}
