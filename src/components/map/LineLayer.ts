import { LatLng, type Map, type Renderer } from 'leaflet'
import { defineComponent, onBeforeUnmount, toRaw, watch, type PropType } from 'vue'
import { pointsOf } from '@/core/points'
import { continuation } from './lines'
import { TrackLine } from './TrackLine'
import type { MapLine } from './types'

/** One line on the map. Points that follow the ones already drawn are appended, so a long track grows cheaply. */
export default defineComponent({
  props: {
    map: { type: Object as PropType<Map>, required: true },
    canvas: { type: Object as PropType<Renderer>, required: true },
    line: { type: Object as PropType<MapLine>, required: true }
  },
  setup(props) {
    const track = new TrackLine([], { renderer: props.canvas, interactive: false }).addTo(props.map)
    onBeforeUnmount(() => track.remove())

    watch(
      () => {
        const { colour = '#ff6711', width = 4, dotted, arrows } = props.line
        return { color: colour, weight: width, dashArray: dotted ? [1, 2 * width] : undefined, arrows }
      },
      (style) => track.setStyle(style),
      { immediate: true }
    )

    watch(
      // The length is read for the sake of lists that grow in place; the points themselves are not watched.
      () => [props.line.points, props.line.points.length] as const,
      ([points]) => {
        const places = pointsOf(toRaw(points))
        const added = continuation(track.getLatLngs() as LatLng[], places)
        const line = (added ?? places).map(({ latitude, longitude }) => new LatLng(latitude, longitude))
        if (!added) track.setLatLngs(line)
        else if (line.length) track.append(line)
      },
      { immediate: true }
    )

    return () => null
  }
})
