/*
 * Shows one day's bookings for the sightseeing buses by time slot, without bars of their shares.
 */
import { slots } from './slots'

export default slots('观光车时段预约人数', 'sightseeingCarApi')
