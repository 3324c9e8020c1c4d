import type { Status, StatusKind } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { PatrolTask } from './api'

const looks: Partial<Record<PatrolTask['status'], StatusKind>> = { NEW: 'error', PATROLING: 'success' }

export const taskStatus = ({ status, statusComment }: Received<PatrolTask>): Status => ({
  kind: status && looks[status],
  text: statusComment || status
})
