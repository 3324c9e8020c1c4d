import { shallowRef, watch } from 'vue'
import { useAnswer } from './answer'
import { geocode } from './geocode'
import { hasMoved, usePosition } from './location'
import type { MapPoint } from './points'

/** The address of where the user is. It is asked for anew when they have gone a stretch. */
export function useAddress(position = usePosition()) {
  const place = shallowRef<MapPoint>()
  watch(
    position,
    (now) => {
      if (now && hasMoved(place.value, now)) place.value = now
    },
    { immediate: true }
  )

  const ask = async (at: MapPoint) => ({ data: await geocode(at) })
  return useAnswer(() => place.value && ask(place.value), { follows: [place] })
}
