import type { Status, StatusKind } from '@/components/StatusChip.vue'
import type { ReceiptStatus, ReportStatus } from './api'

const looks: Record<ReportStatus | ReceiptStatus, StatusKind> = {
  INSPECTING: 'hint',
  RECORDED: 'accomplish',
  ASSESSING: 'audit',
  ASSESS_SUCCESS: 'success',
  ASSESS_FAIL: 'error',
  UNCONFIRMED: 'audit',
  CONFIRMED: 'success'
}

export const reportStatus = (status?: keyof typeof looks, text?: string): Status => ({ kind: status && looks[status], text })
