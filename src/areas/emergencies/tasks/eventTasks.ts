import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { EventTask } from '../api'

/** How urgent a task is. */
export const levelOf = ({ responseLevel, responseLevelComment: text }: Received<EventTask>): Status => ({
  kind: responseLevel === 'FIRST' ? 'amiss' : 'waiting',
  text
})
