import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { SheetRow } from './api'

const looks = { PUBLISHED: 'waiting', TO_BE_ANSWERED: 'waiting', RECEIVED: 'done' } as const

export const sheetStatus = ({ status, statusComment }: Pick<Received<SheetRow>, 'status' | 'statusComment'>): Status => ({
  kind: status && looks[status],
  text: statusComment
})
