import type { StatusKind } from '@/components/StatusChip.vue'
import type { ApprovalRecord, ApprovalState, ApprovalStatus } from './approvals'

const looks: Partial<Record<ApprovalStatus, [kind: StatusKind, text: string]>> = {
  NEW: ['audit', '新增'],
  TODO: ['audit', '待审批'],
  ASSESSING: ['audit', '审批中'],
  APPROVE: ['success', '已通过'],
  REJECT: ['error', '已驳回'],
  WITHDRAWING: ['accomplish', '已撤回'],
  WITHDRAW: ['accomplish', '已撤回'],
  ASSESS: ['success', '']
}

/** Where an application stands, as a chip: in the words of the back end, if it has any. One that is unknown here shows its own text. */
export function approvalStatus({ status, statusComment }: Partial<Pick<ApprovalRecord, 'status' | 'statusComment'>>) {
  const [kind, text] = (status && looks[status]) ?? ['accomplish' as const, status]
  return { kind, text: statusComment || text }
}

/** The same for the kinds that have other names for it. */
export const approvalState = ({ approvalStatus: status, approvalStatusComment: statusComment }: Partial<ApprovalState>) =>
  approvalStatus({ status, statusComment })
