import type { MapMarker } from '@/components/map/types'
import { fileAddress } from '@/core/environment'

/** Those who stand at one place of the map, under one marker. */
export interface MapGroup<Member> extends MapMarker {
  members: readonly Member[]
}

/** The look of several together: the sign that the back end sends, or else how many they are. */
export const groupLook = (icon: string | undefined, count: number): Omit<MapMarker, 'id'> =>
  ({
  text: String(count),
  ...(icon ? { look: 'picture', picture: fileAddress(icon) } : { look: 'portrait', colour: 'var(--blue)' })
})
