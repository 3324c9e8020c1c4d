import { computed } from 'vue'
import { dayText, timeText } from '@/core/dates'
import { dropFiles } from '@/core/keptFiles'
import { personalList } from '@/core/personalList'
import { getDistance, type MapPoint } from '@/core/points'
import type { RecordDoubt } from '@/core/records'
import { personalStoredRef } from '@/core/session'
import { addSteps, type WalkedSteps } from '@/core/steps'
import { followWay, type WayReading } from '@/core/way'

/** What the phone itself knows of every walk. */
interface Walked {
  /** YYYY-MM-DD HH:MM:SS */
  startTime: string
  /** Missing while the walk goes on. */
  endTime?: string
  steps: WalkedSteps
  /** Of the track, in metres. */
  length: number
  /** What was sent of it, and nobody knows whether it has arrived */
  doubt?: RecordDoubt
}

const now = () => `${dayText(new Date())} ${timeText(new Date())}`

/**
 * A walk of the signed-in user, kept on the phone under its name until it is forgotten: after its report was accepted.
 * The pages that take part in it share it. `About` is what they note of it beside the track and its photos.
 */
export function createWalk<About extends object>(name: string, onPoint?: (point: MapPoint, about: About) => void) {
  const kept = personalStoredRef<(About & Walked) | undefined>(name, undefined)
  const track = personalList<MapPoint>(name)

  function change(about: Partial<About> | Partial<Walked>) {
    if (kept.value) kept.value = { ...kept.value, ...about }
  }

  function take({ position, todaySteps }: WayReading) {
    if (!kept.value) return
    const { steps, length } = kept.value
    const last = track.items.at(-1)
    if (position) {
      track.add(position)
      onPoint?.(position, kept.value)
    }
    kept.value = {
      ...kept.value,
      steps: addSteps(steps, todaySteps),
      length: last && position ? length + getDistance(last, position) : length
    }
  }

  return {
    name,
    /** Nothing while there is no walk. */
    get about() {
      return kept.value
    },
    get track() {
      return track.items
    },
    begin(about: About) {
      track.clear()
      kept.value = { ...about, startTime: now(), steps: { steps: 0 }, length: 0 }
    },
    change,
    take,
    finish: () => change({ endTime: now() }),
    goOn: () => change({ endTime: undefined }),
    forget() {
      kept.value = undefined
      track.clear()
      dropFiles(name)
    },
    /** For `makeRecord` */
    doubt: computed({ get: () => kept.value?.doubt, set: (doubt) => change({ doubt }) })
  }
}

export type Walk<About extends object = object> = ReturnType<typeof createWalk<About>>

interface Pace {
  /** Milliseconds from one reading to the next */
  interval: number
  /** Positions no further than this from the last one are left out, in metres. Without it each is taken. */
  leastDistance?: number
}

/** Goes along with a walk until it is finished, for as long as the page is open, be it behind that for signing in again. */
export function followWalk(walk: Walk, pace: Pace, isPaused = () => false) {
  const isUnderWay = () => walk.about !== undefined && !walk.about.endTime && !isPaused()
  followWay(isUnderWay, { ...pace, name: walk.name, lastPoint: () => walk.track.at(-1) }, walk.take)
}

/** The walk as its page shows it: after it was reported it stays in sight, until the page has closed. */
export function useShownWalk<About extends object>(walk: Walk<About>) {
  return {
    about: computed<Walk<About>['about']>((before) => walk.about ?? before),
    track: computed<readonly MapPoint[]>((before) => (walk.about ? walk.track : (before ?? [])))
  }
}

/** The way that so many steps make, in kilometres with two decimals. */
export const mileageOf = (steps: number) => ((steps * 0.75) / 1000).toFixed(2)
