import type { Status, StatusKind } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { WorkOrderRecord } from '@/shared/tickets/workOrders'

const looks: Partial<Record<WorkOrderRecord['orderStatus'], StatusKind>> = { RECEIVING: 'error', PROCESSING: 'audit' }

export const orderStatus = ({ orderStatus, orderStatusComment }: Received<WorkOrderRecord>): Status => ({
  kind: orderStatus && looks[orderStatus],
  text: orderStatusComment
})
