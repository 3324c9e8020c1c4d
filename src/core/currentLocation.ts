import { storedRef } from '@/platform/storage'
import type { MapPoint } from './points'

/** The last position read, be it old. Every request tells it. */
export const currentLocation = storedRef<MapPoint>('currentLocation')
