import type { Map } from 'leaflet'
import { nextTick, watch, type Ref } from 'vue'
import { isPlace, type MapPoint } from './points'

/**
 * Keeps the map and the two values in step: a change of the values moves the map, the user's moves are reported.
 * Answers a function that moves the map otherwise, once a zoom under way has ended.
 */
export function bindView(map: Map, center: Ref<MapPoint | undefined>, zoom: Ref<number>, animate: boolean) {
  let hasView = false
  let setting = false
  let zooming = false
  let missed = false

  const isShown = ({ latitude, longitude }: MapPoint) =>
    hasView && map.project([latitude, longitude]).distanceTo(map.project(map.getCenter())) < 1

  function show(level: number) {
    const place = center.value
    if (!isPlace(place) || (isShown(place) && map.getZoom() === level)) return
    // Leaflet takes no other view until a zoom under way has ended.
    if (zooming) {
      missed = true
      return
    }
    // A move that this one cuts short reports its end at once: that is no move of the user's.
    setting = true
    map.setView([place.latitude, place.longitude], level, { animate })
    setting = false
  }

  map.on('load', () => (hasView = true))
  map.on('zoomstart', () => (zooming = true))
  map.on('moveend', () => {
    zooming = false
    if (setting) return
    const level = map.getZoom()
    if (zoom.value !== level) zoom.value = level
    if (missed) {
      missed = false
      show(level)
    } else if (!isPlace(center.value) || !isShown(center.value)) {
      const { lat, lng } = map.getCenter()
      center.value = { latitude: lat, longitude: lng }
    }
  })

  const view = () => [center.value?.latitude, center.value?.longitude, zoom.value]
  watch(view, () => show(zoom.value), { immediate: true })

  return function move(step: () => void) {
    if (zooming) map.once('moveend', () => void nextTick(() => move(step)))
    else step()
  }
}
