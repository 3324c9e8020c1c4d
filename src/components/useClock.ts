import { shallowRef } from 'vue'
import { repeatInSight } from '@/core/inSight'

/** The time, second by second. */
export function useClock() {
  const now = shallowRef(new Date())
  repeatInSight(() => (now.value = new Date()), 1000)
  return now
}
