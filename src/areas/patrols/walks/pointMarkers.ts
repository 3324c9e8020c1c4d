import type { MapMarker } from '@/components/map/types'
import { fileAddress } from '@/core/environment'
import type { Place } from '@/core/points'

/** What was found on a patrol, under the icons that the back end gives it. */
export const pointMarkers = (points: readonly (Place & { icon?: string })[] = []): MapMarker[] =>
  points.map(({ latitude, longitude, icon }, id) => ({ id, latitude, longitude, picture: icon && fileAddress(icon) }))
