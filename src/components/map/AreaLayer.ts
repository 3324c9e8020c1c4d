/*
 * Draws a circle or a polygon on a Leaflet map and renders no DOM of its own. Whenever the area or
 * the map changes, the effect removes the old shape and builds a new one.
 */
import { circle, polygon, type Map } from 'leaflet'
import { defineComponent, onWatcherCleanup, watchEffect, type PropType } from 'vue'
import { pointsOf } from '@/core/points'
import type { MapCircle, MapPolygon } from './types'

/** One fence, zone or radius on the map */
export default defineComponent({
  props: {
    map: { type: Object as PropType<Map>, required: true },
    area: { type: Object as PropType<MapPolygon | MapCircle>, required: true }
  },
  setup(props) {
    watchEffect(() => {
      const { stroke = '#ff6e48', fill = 'rgb(11 198 173 / 12%)', width = 2 } = props.area
      // The fill colour brings its own transparency: Leaflet's default `fillOpacity` of 0.2 would
      // thin 12% to 2.4%.
      const style = { color: stroke, weight: width, fillColor: fill, fillOpacity: 1, interactive: false }
      const corners = pointsOf('points' in props.area ? props.area.points : [props.area.centre])
      const places = corners.map(({ latitude, longitude }) => [latitude, longitude] as [number, number])
      const [centre] = places
      // Without a point nothing is drawn, and the earlier shape is already gone.
      if (!centre) return

      const shape = 'radius' in props.area ? circle(centre, { ...style, radius: props.area.radius }) : polygon(places, style)
      shape.addTo(props.map)
      onWatcherCleanup(() => shape.remove())
    })
    return () => null
  }
})
