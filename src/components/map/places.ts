import { defineAsyncComponent } from 'vue'
import { toast } from '@/core/feedback'
import { pointOf, type MapPoint, type Place } from '@/core/points'
import { openLayer } from '@/platform/pages'

export interface NamedPlace extends MapPoint {
  address: string
}

const PlaceSheet = defineAsyncComponent(() => import('./PlaceSheet.vue'))

/** Shows on a map where something is. */
export function showPlace(place: Place & { address?: string }) {
  if (pointOf(place)) void openLayer(PlaceSheet, { place })
  else toast('没有位置信息')
}

/** Lets the user move a map under a pin, from the given place or from where they are. Answers nothing when they go back. */
export const choosePlace = (place: Place = {}) => openLayer<NamedPlace>(PlaceSheet, { place, choosing: true })
