import { watch } from 'vue'
import { releaseWakeLock, wakeLock } from '@/platform/native'
import { getWhereabouts, type Whereabouts } from './location'
import { useSingleRun } from './singleRun'
import { getDistance, type MapPoint } from './points'
import { getTodaySteps } from './steps'

interface Way {
  /** Keeps the phone awake in this name. */
  name: string
  /** Milliseconds from one reading to the next */
  interval: number
  lastPoint?: () => MapPoint | undefined
  /**
   * In metres. Positions nearer than this to the last point are left out. Without it each reading gives a position, which is
   * that of the last point again as long as the difference may be noise.
   */
  leastDistance?: number
}

export interface WayReading {
  /** Missing where there is no signal, or the user has hardly moved. */
  position?: MapPoint
  /** The phone's count of today, if it has one */
  todaySteps?: number
}

/**
 * Reads where somebody is and how far they have walked for as long as they are on their way, also while the app is out
 * of sight and the screen off. A slow reading holds up the next, and a stretch without signal ends nothing.
 */
export function followWay(isUnderWay: () => boolean, way: Way, onReading: (reading: WayReading) => unknown) {
  const { name, interval, lastPoint, leastDistance } = way

  function pointAt({ position, accuracy }: Whereabouts): MapPoint | undefined {
    const last = lastPoint?.()
    // Either of the two may be off.
    const hasMoved = !last || getDistance(last, position) > (leastDistance ?? 2 * accuracy)
    if (hasMoved) return position
    return leastDistance === undefined ? last : undefined
  }

  watch(
    isUnderWay,
    (underWay, _before, onCleanup) => {
      if (!underWay) return
      let arrived = false
      let told = false

      /** Nobody knows while Android asks its user for it, and refuses whatever else they would have to allow. */
      let isAwake: boolean | undefined
      async function keepAwake() {
        isAwake = undefined
        isAwake = await wakeLock(name, interval)
      }

      const { run: read } = useSingleRun(async () => {
        const quietly = told || isAwake === undefined
        const [here, todaySteps] = await Promise.all([getWhereabouts(quietly), getTodaySteps()])
        told ||= !here && !quietly
        if (arrived) return
        // The user may have allowed it since.
        if (here && isAwake === false) void keepAwake()
        onReading({ position: here && pointAt(here), todaySteps })
      })

      void keepAwake()
      const timer = setInterval(read, interval)
      onCleanup(() => {
        arrived = true
        clearInterval(timer)
        void releaseWakeLock(name)
      })
    },
    // Nobody is followed a moment longer.
    { immediate: true, flush: 'sync' }
  )
}
