import type { MapLine, MapMarker } from '@/components/map/types'
import type { Place } from '@/core/points'

/** How ways look on every map: one to be walked, and over it what has been walked of it. */
export const plannedWay = (points: readonly Place[]): MapLine => ({
  id: 'planned',
  points,
  colour: '#a6e3d9',
  width: 9,
  arrows: true,
  below: true
})
export const walkedWay = (points: readonly Place[]): MapLine => ({
  id: 'walked',
  points,
  colour: '#0bc6ad',
  width: 5,
  arrows: true
})

const mark = (id: string, text: string, colour: string, place?: Place): MapMarker[] =>
  place ? [{ latitude: place.latitude, longitude: place.longitude, id, look: 'portrait', size: 28, text, colour }] : []

/** Where a way begins, which its growth doesn't change, and where it ends once it has ended. */
export const startMark = (way: readonly Place[]) => mark('start', '起', '#23a315', way[0])
export const endMark = (way: readonly Place[]) => mark('end', '终', 'var(--red)', way.at(-1))

/** Whoever walked the way that is replayed. They stay in the middle of the map. */
export const walker = { look: 'portrait', size: 20, colour: 'var(--blue)' } as const
