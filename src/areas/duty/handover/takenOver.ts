import type { Received } from '@/core/operations'
import { personalRef } from '@/core/session'
import type { Handover } from './api'

/** What the user has taken over, as it is known before a list or a record could be brought up to date. */
const taken = personalRef<Readonly<Record<string, Partial<Received<Handover>>>>>({})

export function markTakenOver(id: string, toDate?: string) {
  taken.value = { ...taken.value, [id]: { status: 'HANDLED', statusComment: '已接班', toDate } }
}

export const upToDate = (handover: Received<Handover>): Received<Handover> =>
  handover.status === 'NEW' ? { ...handover, ...taken.value[handover.id] } : handover
