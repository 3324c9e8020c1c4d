import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { SheetRow } from './api'

const looks = { PUBLISHED: 'error', TO_BE_ANSWERED: 'audit', RECEIVED: 'success' } as const

export const sheetStatus = ({ status, statusComment }: Pick<Received<SheetRow>, 'status' | 'statusComment'>): Status => ({
  kind: status && looks[status],
  text: statusComment
})
