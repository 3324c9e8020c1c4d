import { watch } from 'vue'
import { releaseWakeLock, wakeLock } from '@/platform/native'
import { getLocation } from './location'
import { useOnce } from './once'
import { getDistance, type MapPoint } from './points'
import { getTodaySteps } from './steps'

interface Way {
  /** Keeps the phone awake in this name. */
  name: string
  /** Milliseconds from one reading to the next */
  interval: number
  /** Positions no further than this from the last point are left out, in metres. */
  leastDistance?: number
  lastPoint?: () => MapPoint | undefined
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
  const { name, interval, leastDistance = 0, lastPoint = () => undefined } = way

  function hasMoved(position: MapPoint) {
    const last = lastPoint()
    return !last || getDistance(last, position) > leastDistance
  }

  watch(
    isUnderWay,
    (underWay, _before, onCleanup) => {
      if (!underWay) return
      let arrived = false
      let told = false

      const { run: read } = useOnce(async () => {
        const [position, todaySteps] = await Promise.all([getLocation(told), getTodaySteps()])
        told ||= !position
        if (!arrived) onReading({ position: position && hasMoved(position) ? position : undefined, todaySteps })
      })

      const timer = setInterval(read, interval)
      void wakeLock(name, interval)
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
