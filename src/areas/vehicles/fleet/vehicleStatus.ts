/*
 * Turns a vehicle's status into a chip: `RUN` is under way, anything else, even a missing status,
 * is over.
 */
import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { VehicleSummary } from './api'

export const vehicleStatus = ({
  status,
  statusCommon: text
}: Received<Pick<VehicleSummary, 'status' | 'statusCommon'>>): Status => ({
  kind: status === 'RUN' ? 'underWay' : 'over',
  text
})
