/*
 * Turns a task's status into a chip.
 */
import type { State } from '@/components/states'
import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { PatrolTask } from './api'

/**
 * Partial, because the other statuses get no kind.
 */
const looks: Partial<Record<PatrolTask['status'], State>> = { NEW: 'waiting', PATROLING: 'underWay' }

/**
 * FINISH without a statusComment gives no kind and the bare text "FINISH".
 */
export const taskStatus = ({ status, statusComment }: Received<PatrolTask>): Status => ({
  kind: status && looks[status],
  text: statusComment || status
})
