import type { State } from '@/components/states'
import type { Status } from '@/components/StatusChip.vue'
import type { ReceiptStatus, ReportStatus } from './api'

const looks: Record<ReportStatus | ReceiptStatus, State> = {
  INSPECTING: 'underWay',
  RECORDED: 'over',
  ASSESSING: 'waiting',
  ASSESS_SUCCESS: 'done',
  ASSESS_FAIL: 'amiss',
  UNCONFIRMED: 'waiting',
  CONFIRMED: 'done'
}

export const reportStatus = (status?: keyof typeof looks, text?: string): Status => ({ kind: status && looks[status], text })
