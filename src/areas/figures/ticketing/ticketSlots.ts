/*
 * Shows one day's ticket bookings by time slot, together with each slot's share.
 */
import { slots } from './slots'

export default slots('时段预约占比', 'ticketingApi', true)
