/*
 * Turns tickets, reports and audit records as the back end sends them into what a card shows:
 * title, status, tags, picture, facts and footer. Nothing here asks the back end or keeps state.
 * The status functions choose a look and a text. `ticketCard` and `dispatchCard` build on them,
 * while `auditCard` sets its status itself. Any field may be missing, so titles and pictures fall
 * back to an empty text and other gaps are passed on as they are.
 */
import type { Action } from '@/components/action'
import type Card from '@/components/Card.vue'
import type { State } from '@/components/states'
import type { Status } from '@/components/StatusChip.vue'
import { yuan } from '@/core/numbers'
import type { Received } from '@/core/operations'
import type { Assessment, FaultTicket, FaultReportStatus, FaultReport } from './api'
import type { Audited } from './audits'
import { ticketStates } from './ticketStates'

/** What a list shows of a record. */
type CardProps = InstanceType<typeof Card>['$props']

/** At its end a card offers what can be done with the record, the weightiest last. Where that is nothing, there is more to read. */
export const cardEnd = (actions: Action[]): CardProps =>
  actions.length ? { actions: actions.toReversed() } : { more: '查看详情' }

/** In the words of the back end, if it has any. */
export function ticketStatus(ticket: Received<FaultTicket>): Status {
  // The default steps in only where `orderStatusValue` is undefined. Otherwise that value decides
  // the look, even if `orderStatus` differs.
  const { orderStatusValue: shown = ticket.orderStatus, orderStatusName, orderStatusComment } = ticket
  // A code that `ticketStates` doesn't know looks 'over' and shows the code itself. Without a code
  // the text stays undefined.
  const [kind, text] = (shown && ticketStates[shown]) ?? ['over' as const, shown]
  return { kind, text: orderStatusName || orderStatusComment || text }
}

/**
 * Partial on purpose of the type: a status without an entry, such as CLOSE, gets no `kind`, but
 * still its text.
 */
const reportLooks: Partial<Record<FaultReportStatus, State>> = { NEW: 'waiting', ASSIGNED: 'underWay', FINISH: 'done' }

export const reportStatus = ({ matterStatus, matterStatusComment }: Received<FaultReport>): Status => ({
  kind: matterStatus && reportLooks[matterStatus],
  text: matterStatusComment || matterStatus
})

/**
 * A full Record, so a status added to Assessment won't compile until it has a look here.
 */
const submissionLooks: Record<Assessment['status'], State> = {
  NEW: 'waiting',
  TEMPORARY: 'over',
  APPROVE: 'done',
  REJECT: 'amiss'
}

/** Where an assessment or a declaration stands. */
export const submissionStatus = ({
  status,
  statusComment
}: Received<Pick<Assessment, 'status' | 'statusComment'>>): Status => ({
  kind: status && submissionLooks[status],
  text: statusComment || status
})

/**
 * A rejected assessment adds a fact with the reason, whereas a rejected declaration puts its
 * reason in place of the estimated cost.
 */
export function ticketCard(ticket: Received<FaultTicket>): CardProps {
  const { assessment, material, handleUserName } = ticket
  // The first name that isn't empty wins: who handles the ticket, then who assessed it, then who
  // closed it.
  const handler = handleUserName || assessment?.assessmentUserName || ticket.closerName
  return {
    title: ticket.title ?? '',
    status: ticketStatus(ticket),
    tags: [assessment?.assessmentReasonName, handler && `处理人：${handler}`],
    picture: ticket.firstImage ?? '',
    facts: [
      ['故障单编号', ticket.orderNo],
      ['故障单类型', ticket.orderTypeComment],
      ['设备分类', ticket.facilitiesTypeName],
      ...(assessment?.status === 'REJECT' ? [['评估不通过原因', assessment.auditMessage] as const] : []),
      material?.status === 'REJECT'
        ? ['申报不通过原因', material.auditMessage]
        : ['预估维修成本', yuan(material?.materialAmount)]
    ],
    footer: ticket.createTime?.split(' ')[0]
  }
}

/**
 * Its footer keeps the whole `createTime`, where `ticketCard` cuts it at the first space.
 */
export const dispatchCard = (report: Received<FaultReport>): CardProps => ({
  title: report.title ?? '',
  status: reportStatus(report),
  picture: report.firstImage ?? '',
  facts: [
    ['故障单编号', report.matterNo],
    ['故障单来源', report.matterTypeName],
    ['故障设备', report.facilitiesName],
    ['设备类型', report.facilitiesTypeName]
  ],
  footer: report.createTime
})

/**
 * The chip names the type of the record, not where it stands. That shows in the footer: the day it
 * was handed in while NEW, otherwise the result of the audit.
 */
export const auditCard = (item: Audited): CardProps => ({
  title: item.title ?? '',
  status: { kind: 'tag', text: item.typeName },
  tags: [
    item.type === 'ASSESSMENT' ? item.assessmentReasonName : item.facilitiesTypeComment,
    item.userName && `处理人：${item.userName}`
  ],
  picture: item.firstImage ?? '',
  facts: [
    ['工单编号', item.orderNo],
    ['故障单来源', item.orderTypeComment],
    item.type === 'ASSESSMENT' ? ['故障设备', item.facilitiesTypeComment] : ['预估维修成本', yuan(item.materialAmount)]
  ],
  footer: item.status === 'NEW' ? item.sortTime?.split(' ')[0] : item.auditResult
})
