/*
 * Draws places as small dots on one canvas that the component owns. New places replace the whole
 * group of dots, while the canvas stays until unmounting.
 */
import { circleMarker, layerGroup, type LatLngExpression, type Map } from 'leaflet'
import { defineComponent, onBeforeUnmount, onWatcherCleanup, watchEffect, type PropType } from 'vue'
import { PathCanvas } from './PathCanvas'
import { plainColour } from './pins'
import type { MapMarker } from './types'

interface DottedPlace {
  marker: MapMarker
  at: LatLngExpression
}

/** More markers than anybody could tell apart. A tap on one leads nearer. */
export default defineComponent({
  props: {
    map: { type: Object as PropType<Map>, required: true },
    places: { type: Array as PropType<readonly DottedPlace[]>, required: true }
  },
  setup(props) {
    // The tolerance widens what a finger can hit: 5 px radius, 0.75 px half stroke and 12 px make
    // 17.75 px around the centre.
    const renderer = new PathCanvas({ padding: 0.3, tolerance: 12 })
    watchEffect(() => {
      const dots = props.places.map(({ marker, at }) => {
        const style = { color: '#fff', weight: 1.5, fillColor: plainColour(marker.colour), fillOpacity: 1 }
        return circleMarker(at, { ...style, radius: 5, renderer, bubblingMouseEvents: false })
      })
      const group = layerGroup(dots).addTo(props.map)
      // The zoom is read at the tap, so a dot tapped at level 14 leads to 16, within the map's
      // maximum.
      dots.forEach((dot) => dot.on('click', () => props.map.setView(dot.getLatLng(), props.map.getZoom() + 2)))
      onWatcherCleanup(() => group.remove())
    })
    onBeforeUnmount(() => renderer.remove())
    return () => null
  }
})
