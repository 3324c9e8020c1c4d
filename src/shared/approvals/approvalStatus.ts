import type { State } from '@/components/states'
import type { ApprovalRecord, ApprovalState, ApprovalStatus } from './approvals'

const looks: Partial<Record<ApprovalStatus, [kind: State, text: string]>> = {
  NEW: ['waiting', '新增'],
  TODO: ['waiting', '待审批'],
  ASSESSING: ['waiting', '审批中'],
  APPROVE: ['done', '已通过'],
  REJECT: ['amiss', '已驳回'],
  WITHDRAWING: ['over', '已撤回'],
  WITHDRAW: ['over', '已撤回'],
  ASSESS: ['done', '']
}

/** Where an application stands, as a chip: in the words of the back end, if it has any. One that is unknown here shows its own text. */
export function approvalStatus({ status, statusComment }: Partial<Pick<ApprovalRecord, 'status' | 'statusComment'>>) {
  const [kind, text] = (status && looks[status]) ?? ['over' as const, status]
  return { kind, text: statusComment || text }
}

/** The same for the kinds that have other names for it. */
export const approvalState = ({ approvalStatus: status, approvalStatusComment: statusComment }: Partial<ApprovalState>) =>
  approvalStatus({ status, statusComment })
