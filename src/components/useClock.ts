import { useIntervalFn, useNow } from '@vueuse/core'

/** The time, second by second. */
export const useClock = () => useNow({ scheduler: (tick) => useIntervalFn(tick, 1000) })
