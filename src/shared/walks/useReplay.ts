import { computed, ref, watch } from 'vue'
import { repeatInSight } from '@/core/inSight'
import type { Place } from '@/core/points'

/** Points drawn with each step */
const speeds = [1, 2, 4, 8, 16, 24] as const
export type Speed = (typeof speeds)[number]
export const speedNames = speeds.map((speed) => `X${speed}`)

/** Milliseconds from one to the next */
export const replayStep = 600

/** Draws a recorded track bit by bit. Another speed begins anew. */
export function useReplay(track: () => readonly Place[], firstSpeed: Speed) {
  /** Position in the list of speeds */
  const speed = ref(speeds.indexOf(firstSpeed))
  const count = ref(0)
  const length = () => track().length

  watch([track, speed], () => (count.value = 0), { flush: 'sync' })
  repeatInSight(
    () => (count.value = Math.min(count.value + speeds[speed.value]!, length())),
    replayStep,
    () => count.value < length()
  )

  return {
    speed,
    /** How many points are drawn so far */
    count,
    drawn: computed(() => track().slice(0, count.value)),
    done: computed(() => count.value > 0 && count.value === length())
  }
}
