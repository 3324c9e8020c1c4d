import { LatLng, Polyline, type Point, type PolylineOptions } from 'leaflet'
import { arrowsAlong, type Spot } from './lines'

export interface TrackOptions extends PolylineOptions {
  arrows?: boolean
}

const arrowSpacing = 88
const arrowLength = (width = 0) => 6 + 1.3 * width

/** How far arrows reach beyond the line: the canvas clears that much more around it. */
export const lineMargin = 8

/** A line on Leaflet's canvas that also draws arrows, and takes new points at its end */
export class TrackLine extends Polyline {
  declare options: TrackOptions
  declare private _rings: Point[][]
  declare private _renderer: { _ctx: CanvasRenderingContext2D; _drawing: boolean }

  append(points: LatLng[]) {
    const drawn = this.getLatLngs() as LatLng[]
    for (const point of points) {
      drawn.push(point)
      this.getBounds().extend(point)
    }
    this.redraw()
  }

  /** Leaflet calls this for every line whenever it draws its canvas. */
  _updatePath() {
    // @ts-expect-error Leaflet's types leave out what its layers may override
    super._updatePath()
    const { _ctx: canvas, _drawing: drawing } = this._renderer
    const line = this._rings[0]
    if (drawing && line && this.options.arrows) this.drawArrows(canvas, line)
  }

  private drawArrows(canvas: CanvasRenderingContext2D, line: Spot[]) {
    const length = arrowLength(this.options.weight)
    canvas.setLineDash([])
    canvas.beginPath()
    for (const { x, y, angle } of arrowsAlong(line, arrowSpacing, length)) {
      const corner = (turn: number, reach: number) =>
        [x + reach * Math.cos(angle + turn), y + reach * Math.sin(angle + turn)] as const
      canvas.moveTo(x, y)
      canvas.lineTo(...corner(Math.PI - 0.55, length))
      canvas.lineTo(...corner(Math.PI, 0.65 * length))
      canvas.lineTo(...corner(Math.PI + 0.55, length))
      canvas.closePath()
    }
    canvas.lineWidth = 3
    canvas.strokeStyle = '#fff'
    canvas.stroke()
    canvas.fillStyle = this.options.color ?? ''
    canvas.fill()
  }
}
