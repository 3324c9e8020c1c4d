import type { State } from '@/components/states'
import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { MeetingRow, MeetingStatus } from './api'

const looks: Record<MeetingStatus, State> = {
  NEW: 'waiting',
  AUDIT: 'waiting',
  ING: 'underWay',
  END: 'over',
  REJECT: 'amiss'
}

/** Where a meeting stands, in the words of the back end. States that are unknown here aren't shown. */
export const meetingStatus = ({ status, statusComment }: Received<MeetingRow>): Status | undefined =>
  status && status in looks ? { kind: looks[status], text: statusComment } : undefined
