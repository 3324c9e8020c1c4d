import { getLocation, recentLocation } from '@/core/location'
import type { MapPoint } from '@/core/points'
import type { Walk } from './walk'

/** A walk reads the position that often. */
const justNow = 5000
/** Where the walk knows where they were last */
const patience = 5000

/**
 * Where something is that somebody notes on a walk: where they are now, and without a signal where the walk was last known
 * to lead. Answers nothing where neither is known.
 */
export async function placeOnWalk(walk: Walk): Promise<MapPoint | undefined> {
  const end = walk.track.length ? performance.now() + patience : undefined
  return recentLocation(justNow) ?? (await getLocation(true, end)) ?? walk.track.at(-1)
}
