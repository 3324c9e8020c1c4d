/*
 * Turns the status of a score sheet into the kind and text of a chip.
 */
import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { SheetRow, SheetStatus } from './api'

const looks: Record<SheetStatus, Status> = {
  PUBLISHED: { kind: 'waiting', text: '未接收' },
  TO_BE_ANSWERED: { kind: 'waiting', text: '待回复' },
  RECEIVED: { kind: 'done', text: '已接收' }
}

/** The back end's word for it counts, once it is known. */
export const sheetStatus = ({ status, statusComment }: Pick<Received<SheetRow>, 'status' | 'statusComment'>): Status => {
  const look = status && looks[status]
  // Only a null or undefined `statusComment` falls back to the table; an empty string is kept.
  return { kind: look?.kind, text: statusComment ?? look?.text }
}
