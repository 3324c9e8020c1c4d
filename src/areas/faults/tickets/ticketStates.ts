import type { StatusKind } from '@/components/StatusChip.vue'
import type { TicketStatus } from './api'

/** The states of a ticket as they look, with words for a back end that sends none. */
export const ticketStates: Record<TicketStatus, [kind: StatusKind, text: string]> = {
  NEW: ['audit', '待处理'],
  ASSESSMENT: ['hint', '故障评估'],
  ASSESSMENT_AUDIT: ['audit', '评估通过'],
  ASSESSMENT_FAIL: ['error', '评估未通过'],
  PROCESSING: ['success', '处理中'],
  MATERIAL: ['hint', '费用申报'],
  MATERIAL_AUDIT: ['audit', '申报通过'],
  MATERIAL_FAIL: ['error', '申报未通过'],
  FINISH: ['accomplish', '已处理'],
  APPROVAL: ['audit', '审批中'],
  CLOSE: ['accomplish', '已关闭']
}
