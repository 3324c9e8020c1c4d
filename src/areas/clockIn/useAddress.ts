import { ref, watch } from 'vue'
import type { Here } from '@/components/map/useHere'
import { geocode } from '@/core/geocode'
import type { LocationFix } from '@/core/location'

/** Some fifty metres, in degrees. */
const far = 0.0005

/** The address of where the user is. It is asked for anew when they have gone a stretch. */
export function useAddress(here: Here) {
  const address = ref<string>()
  let asked: LocationFix | undefined

  watch(
    () => here.position,
    async (position) => {
      if (!position) return
      if (asked && Math.hypot(position.latitude - asked.latitude, position.longitude - asked.longitude) < far) return
      asked = position
      const found = await geocode(position)
      if (asked === position) address.value = found
    },
    { immediate: true }
  )
  return address
}
