import { personalStoredRef } from '@/core/session'
import type { ConfirmedVehicle } from './api'

/**
 * The vehicle that the driver has just confirmed, until the check takes it. The camera may have made the phone close the
 * app meanwhile, and the check with it.
 */
export const confirmedVehicle = personalStoredRef<ConfirmedVehicle | undefined>('confirmedVehicle', undefined)
