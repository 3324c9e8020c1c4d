import { latLngBounds, point, type LatLngBounds, type LatLngExpression, type Map } from 'leaflet'
import { watch, type Ref } from 'vue'
import { pointsOf, type Place } from '@/core/points'

/** Room that several places leave around them for their markers, in px */
const margins = point(80, 110)
const closest = 18
/** Leaflet moves by whole pixels on both axes. */
const inexactness = 2

export function boundsOf(places: readonly (Place | undefined)[]): LatLngBounds | undefined {
  const corners = pointsOf(places).map(({ latitude, longitude }) => [latitude, longitude] as [number, number])
  return corners.length ? latLngBounds(corners) : undefined
}

/**
 * Keeps the map and the two values in step: a change of the values moves the map, the user's moves are reported. The
 * view is a place for the middle of the map or the bounds of what is to be seen whole. Answers what to do when the map
 * has another size.
 */
export function bindView(
  map: Map,
  view: Ref<LatLngBounds | undefined>,
  zoom: Ref<number>,
  { start, animate, pace, onMove }: { start?: LatLngBounds; animate: boolean; pace?: number; onMove: () => void }
) {
  let hasView = false
  let setting = false
  let zooming = false
  let missed = false

  function aim(bounds: LatLngBounds): [middle: LatLngExpression, level: number] {
    const [from, to] = [bounds.getSouthWest(), bounds.getNorthEast()]
    if (from.equals(to)) return [from, zoom.value]
    const level = Math.min(map.getBoundsZoom(bounds, false, margins), closest)
    return [map.unproject(map.project(from, level).add(map.project(to, level)).divideBy(2), level), level]
  }

  const isShown = (middle: LatLngExpression, level: number) =>
    hasView && map.getZoom() === level && map.project(middle).distanceTo(map.project(map.getCenter())) < inexactness

  function show() {
    const bounds = view.value ?? start
    if (!bounds || !map.getContainer().clientWidth) return
    const [middle, level] = aim(bounds)
    if (isShown(middle, level)) return
    // Leaflet takes no other view until a zoom under way has ended.
    if (zooming) {
      missed = true
      return
    }
    // A move that this one cuts short reports its end at once: that is no move of the user's.
    setting = true
    const motion = { animate, pan: pace ? { duration: pace, easeLinearity: 1 } : {} }
    map.setView(middle, level, motion)
    setting = false
  }

  map.on('load', () => (hasView = true))
  map.on('zoomstart', () => (zooming = true))
  map.on('moveend', () => {
    zooming = false
    if (setting) return
    zoom.value = map.getZoom()
    if (missed) {
      missed = false
      show()
    } else if (!view.value || !isShown(...aim(view.value))) onMove()
  })

  watch([view, zoom], show, { immediate: true })

  return function resize() {
    const wasZooming = zooming
    setting = true
    // A move under way would end where it would have without the new size.
    map.stop().invalidateSize()
    setting = false
    zooming = wasZooming
    show()
  }
}
