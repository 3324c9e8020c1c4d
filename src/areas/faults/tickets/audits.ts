import type { Received, Takes } from '@/core/operations'
import { getResult } from '@/core/requests'
import type { AuditItem } from './api'

/** What was handed in for the audit, or what is known of it */
export type Audited = Pick<AuditItem, 'id'> & Partial<Received<AuditItem>>

/** A row needn't say where it stands: its list does, or else its result. */
export async function getAudits(query: Takes<'api/app/work/workOrderAuditApi/list'>) {
  const reply = await getResult('api/app/work/workOrderAuditApi/list', query)
  const rows = reply?.data?.content?.map((row): Audited => ({
    ...row,
    status: row.status ?? (row.auditResult === '审核通过' ? 'APPROVE' : query.type)
  }))
  return reply && { data: { ...reply.data, content: rows } }
}

/** A ticket may have both, an assessment and a declaration, and each more than once. */
export const idOfAudit = ({ id, type, sortTime }: Audited) => `${type} ${id} ${sortTime}`
