import type { Received } from '@/core/operations'
import type { AuditType, FaultTicket, TicketStatus } from './api'

type Ticket = Received<FaultTicket>

export type Step = 'start' | 'assess' | 'complete' | 'assessAgain' | 'declareAgain' | 'close'

/** Whoever has begun with a ticket goes on with it. Before that it is anybody's. */
export function isAssigner({ handleUserId, assessment }: Ticket, userId = '') {
  if (handleUserId) return handleUserId === userId
  return !assessment || assessment.assessmentUserId === userId
}

/** What comes next, the weightiest first. What the audit has rejected is answered before anything else. */
const next: Partial<Record<TicketStatus, readonly Step[]>> = {
  NEW: ['start', 'assess', 'close'],
  ASSESSMENT: ['start', 'close'],
  ASSESSMENT_AUDIT: ['start'],
  ASSESSMENT_FAIL: ['assessAgain', 'close'],
  PROCESSING: ['complete'],
  MATERIAL: ['complete'],
  MATERIAL_AUDIT: ['complete'],
  MATERIAL_FAIL: ['declareAgain', 'close']
}

export const isOver = ({ orderStatus }: Ticket) => orderStatus === 'CLOSE' || orderStatus === 'FINISH'

/** What the user may do with a ticket. */
export function stepsOf(ticket: Ticket, userId?: string): readonly Step[] {
  const { orderStatus, orderStatusValue: shown } = ticket
  if (!orderStatus || isOver(ticket) || !isAssigner(ticket, userId)) return []
  return next[shown === 'ASSESSMENT_FAIL' || shown === 'MATERIAL_FAIL' ? shown : orderStatus] ?? []
}

/** Whether the user may still change what they have handed in: an assessment until it is audited, parts until the end. */
export function mayChange(ticket: Ticket, type: AuditType, userId?: string) {
  if (isOver(ticket) || !isAssigner(ticket, userId)) return false
  return type === 'ASSESSMENT' ? ticket.assessment?.status === 'NEW' : Boolean(ticket.material)
}

/** Whether the form of one of the steps can be sent: somebody may have closed the ticket meanwhile. */
export const maySend = (ticket: Ticket, type: AuditType, userId?: string) =>
  mayChange(ticket, type, userId) ||
  stepsOf(ticket, userId).some((step) =>
    type === 'ASSESSMENT' ? step === 'assess' || step === 'assessAgain' : step === 'complete' || step === 'declareAgain'
  )

export function mayTick(ticket: Ticket, userId?: string) {
  const { orderStatus, assigner } = ticket
  if (assigner && assigner.id !== userId) return false
  return orderStatus === 'NEW' || (orderStatus === 'ASSESSMENT_AUDIT' && isAssigner(ticket, userId))
}
