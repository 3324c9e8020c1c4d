/*
 * Types the requests behind asking for leave, from the types of leave to the finished record, and
 * merges them into the app-wide `Operations` under their paths. Nothing here runs.
 */
import type { PageData, PageRequest } from '@/core/paging'
import type { ApprovalProcess, LeaveRecord } from '@/shared/approvals/approvals'
import type { UserRef } from '@/shared/people/people'

export interface LeaveType {
  id: string
  name: string
  /**
   * Borrowed from the record, so that a type's unit can go straight into `leaveDuration`.
   */
  leaveUnit: LeaveRecord['leaveUnit']
  leaveUnitComment: string
}

type AskedFor = 'leaveTypeId' | 'startTime' | 'endTime' | 'duration' | 'reason' | 'image'

/**
 * Picks its fields from the record, so what is sent and what is read back keep the same types.
 */
interface LeaveRequest extends Pick<LeaveRecord, AskedFor> {
  approver: readonly string[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/leaveApi/leaveType': Get<Nothing, LeaveType[]>
    /** Who may decide first. */
    'api/app/work/leaveApi/getStartUserList': Get<Pick<LeaveRequest, 'duration' | 'leaveTypeId'>, UserRef[]>
    'api/app/work/leaveApi/save': Makes<'api/app/work/leaveApi/list', Post<LeaveRequest, null>>
    'api/app/work/leaveApi/list': Get<PageRequest, PageData<LeaveRecord>>
    'api/app/work/leaveApi/get': Get<{ id: string }, LeaveRecord & ApprovalProcess>
  }
}
