/*
 * Turns an order's status code into the look of a chip and its accompanying words into the text.
 */
import type { State } from '@/components/states'
import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { WorkOrderRecord } from '@/shared/tickets/workOrders'

/**
 * A status that isn't listed gives no kind, but its text still shows.
 */
const looks: Partial<Record<WorkOrderRecord['orderStatus'], State>> = { RECEIVING: 'waiting', PROCESSING: 'underWay' }

export const orderStatus = ({ orderStatus, orderStatusComment }: Received<WorkOrderRecord>): Status => ({
  kind: orderStatus && looks[orderStatus],
  text: orderStatusComment
})
