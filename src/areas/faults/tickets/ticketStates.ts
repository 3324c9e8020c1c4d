import type { State } from '@/components/states'
import type { TicketStatus } from './api'

/** The states of a ticket as they look, with words for a back end that sends none. */
export const ticketStates: Record<TicketStatus, [kind: State, text: string]> = {
  NEW: ['waiting', '待处理'],
  ASSESSMENT: ['underWay', '故障评估'],
  ASSESSMENT_AUDIT: ['underWay', '评估通过'],
  ASSESSMENT_FAIL: ['amiss', '评估未通过'],
  PROCESSING: ['underWay', '处理中'],
  MATERIAL: ['underWay', '费用申报'],
  MATERIAL_AUDIT: ['underWay', '申报通过'],
  MATERIAL_FAIL: ['amiss', '申报未通过'],
  FINISH: ['done', '已处理'],
  APPROVAL: ['waiting', '审批中'],
  CLOSE: ['over', '已关闭']
}
