import { watch } from 'vue'
import type { Here } from '@/components/map/useHere'
import { useAnswer } from '@/core/answer'
import { geocode } from '@/core/geocode'
import type { LocationFix } from '@/core/location'

/** Some fifty metres, in degrees. */
const far = 0.0005

/** The address of where the user is. It is asked for anew when they have gone a stretch. */
export function useAddress(here: Here) {
  let asked: LocationFix | undefined

  const address = useAnswer(async () => {
    asked = here.position
    const text = asked && (await geocode(asked))
    return text === undefined ? undefined : { data: text }
  })

  watch(
    () => here.position,
    (position) => {
      if (!position) return
      const way = asked ? Math.hypot(position.latitude - asked.latitude, position.longitude - asked.longitude) : far
      if (way >= far) void address.load()
    }
  )
  return address
}
