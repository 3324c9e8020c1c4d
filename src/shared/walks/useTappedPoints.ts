import { computed, shallowRef, type Ref } from 'vue'
import type { MapMarker } from '@/components/map/types'
import type { MapPoint } from '@/core/points'

/** Points that are placed by tapping the map, one after the other. A tap on one takes it back. */
export function useTappedPoints(points: Ref<readonly MapPoint[]> = shallowRef([])): {
  points: Ref<readonly MapPoint[]>
  markers: Ref<MapMarker[]>
  add: (point: MapPoint) => void
  remove: (marker: MapMarker) => void
} {
  return {
    points,
    markers: computed(() => points.value.map((point, index) => ({ ...point, id: index, text: `${index + 1}` }))),
    add: (point) => (points.value = [...points.value, point]),
    remove: ({ id }) => (points.value = points.value.filter((_, index) => index !== id))
  }
}
