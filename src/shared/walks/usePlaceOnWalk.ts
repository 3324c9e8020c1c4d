import { getLocation, positionNote, recentLocation } from '@/core/location'
import { usePage } from '@/core/page'
import type { MapPoint } from '@/core/points'
import { masked } from '@/core/waiting'
import type { Walk } from './walk'

/** A walk reads the position that often. */
const justNow = 5000
/** While somebody stands there and waits, and the walk knows where they were last */
const patience = 5000

/**
 * Where something is that somebody notes on a walk: where they are now, and without a signal where the walk was last known
 * to lead. Answers nothing where neither is known and they don't want to try again.
 */
export function usePlaceOnWalk(walk: Walk) {
  const { confirm } = usePage()

  return async function findPlace(): Promise<MapPoint | undefined> {
    const end = walk.track.length ? performance.now() + patience : undefined
    const here = recentLocation(justNow) ?? (await masked(getLocation(true, end), { text: '正在定位' }))
    const place = here || walk.track.at(-1)
    if (place) return place
    const again = await confirm({ content: positionNote.value, confirmText: '重试' })
    return again ? findPlace() : undefined
  }
}
