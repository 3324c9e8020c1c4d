import { toast } from '@/core/feedback'
import { openLazyLayer } from '@/core/newerApp'
import { pointOf, type MapPoint, type Place } from '@/core/points'

export interface NamedPlace extends MapPoint {
  address: string
}

const placeSheet = () => import('./PlaceSheet.vue')

/** Shows on a map where something is. */
export function showPlace(place: Place & { address?: string }) {
  if (pointOf(place)) void openLazyLayer(placeSheet, { place })
  else toast('没有位置信息')
}

/** Lets the user move a map under a pin, from the given place or from where they are. Answers nothing when they go back. */
export const choosePlace = (place: Place = {}) => openLazyLayer<NamedPlace>(placeSheet, { place, choosing: true })
