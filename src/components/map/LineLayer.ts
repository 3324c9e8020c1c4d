import { LatLng, type Map, type Renderer } from 'leaflet'
import { defineComponent, onBeforeUnmount, toRaw, watch, type PropType } from 'vue'
import { pointsOf, type Place } from '@/core/points'
import { continuation } from './lines'
import { TrackLine, type TrackOptions } from './TrackLine'
import type { MapLine } from './types'

const pieceLength = 200

/** One line on the map. It is drawn in pieces: a track of a whole day grows as cheaply as one that has just begun. */
export default defineComponent({
  props: {
    map: { type: Object as PropType<Map>, required: true },
    canvas: { type: Object as PropType<Renderer>, required: true },
    line: { type: Object as PropType<MapLine>, required: true }
  },
  setup(props) {
    let drawn: Place[] = []
    let pieces: TrackLine[] = []
    let style: TrackOptions = {}

    function remove() {
      pieces.forEach((piece) => piece.remove())
      pieces = []
      drawn = []
    }
    onBeforeUnmount(remove)

    /** The last piece, or one that goes on from it when it is full */
    function openPiece() {
      const last = pieces.at(-1)
      if (last && last.points.length < pieceLength) return last
      const options = { ...style, renderer: props.canvas, interactive: false, before: last }
      const piece = new TrackLine(last?.points.slice(-1) ?? [], options).addTo(props.map)
      if (props.line.below) piece.bringToBack()
      pieces.push(piece)
      return piece
    }

    function draw(places: readonly Place[]) {
      const line = pointsOf(places).map(({ latitude, longitude }) => new LatLng(latitude, longitude))
      while (line.length) {
        const piece = openPiece()
        piece.append(line.splice(0, pieceLength - piece.points.length))
      }
    }

    watch(
      [() => props.line.colour, () => props.line.width, () => props.line.dotted, () => props.line.arrows],
      ([colour = '#ff6711', width = 4, dotted, arrows]) => {
        style = { color: colour, weight: width, dashArray: dotted ? [1, 2 * width] : undefined, arrows }
        pieces.forEach((piece) => piece.setStyle(style))
      },
      { immediate: true }
    )

    watch(
      // The length is read for the sake of lists that grow in place; the points themselves are not watched.
      [() => props.line.points, () => props.line.points.length],
      ([points]) => {
        const places = toRaw(points)
        let added = continuation(drawn, places)
        if (!added) {
          remove()
          added = places
        }
        draw(added)
        drawn = drawn.concat(added)
      },
      { immediate: true }
    )

    return () => null
  }
})
