import { computed, reactive } from 'vue'
import { dayText, timeText } from '@/core/dates'
import { usePosition } from '@/core/location'
import { useClock } from '../useClock'

/** Here and now, for pages on which the user records having been somewhere. */
export function useHere() {
  const now = useClock()
  return reactive({
    position: usePosition(),
    day: computed(() => dayText(now.value)),
    time: computed(() => timeText(now.value))
  })
}

export type Here = ReturnType<typeof useHere>
