import type { MapMarker } from '@/components/map/types'
import { fileAddress } from '@/core/environment'
import type { MapPoint } from '@/core/points'

/** Those who stand at one place of the map, under one marker. */
export interface MapGroup<Member> extends MapMarker {
  members: readonly Member[]
}

/** The look of several together: the sign that the back end sends, or else how many they are. */
export const groupLook = (icon: string | undefined, count: number): Omit<MapMarker, 'id'> => ({
  text: String(count),
  ...(icon ? { look: 'picture', picture: fileAddress(icon) } : { look: 'portrait', colour: 'var(--blue)' })
})

/** Of the usual web maps, which show the whole equator on 256 px at zoom 0. */
export const metresPerPixel = ({ latitude }: MapPoint, zoom: number) =>
  (40_075_017 * Math.cos((latitude * Math.PI) / 180)) / (256 * 2 ** zoom)
