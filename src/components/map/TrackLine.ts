import { LatLng, Polyline, type Point, type PolylineOptions } from 'leaflet'
import { arrowsAlong, type Arrow } from './lines'

export interface TrackOptions extends PolylineOptions {
  arrows?: boolean
  /** The piece of the line from which this one goes on */
  before?: TrackLine
}

const arrowSpacing = 88
const arrowLength = (width = 0) => 6 + 1.3 * width

/** How far arrows reach beyond the line: the canvas clears that much more around it. */
export const lineMargin = 8

/** A line on Leaflet's canvas, or a piece of one, that also draws arrows, and takes new points at its end */
export class TrackLine extends Polyline {
  declare options: TrackOptions
  declare private _rings: Point[][]
  declare private _renderer: { _ctx: CanvasRenderingContext2D; _drawing: boolean }
  declare private arrows: Arrow[]
  /** How far the whole line has come by the end of this piece, in px */
  declare private way: number

  get points() {
    return this.getLatLngs() as LatLng[]
  }

  append(points: readonly LatLng[]) {
    for (const point of points) {
      this.points.push(point)
      this.getBounds().extend(point)
    }
    this.redraw()
  }

  /** Leaflet calls this whenever the line or the zoom has changed, for earlier pieces first. */
  _project() {
    // @ts-expect-error Leaflet's types leave out what its layers may override
    super._project()
    const { weight, before } = this.options
    Object.assign(this, arrowsAlong(this._rings[0] ?? [], arrowSpacing, arrowLength(weight), before?.way))
  }

  /** Leaflet calls this for every line whenever it draws its canvas. */
  _updatePath() {
    // @ts-expect-error Leaflet's types leave out what its layers may override
    super._updatePath()
    const { _ctx: canvas, _drawing: drawing } = this._renderer
    if (drawing && this.options.arrows && this.arrows.length) this.drawArrows(canvas)
  }

  private drawArrows(canvas: CanvasRenderingContext2D) {
    const length = arrowLength(this.options.weight)
    canvas.setLineDash([])
    canvas.beginPath()
    for (const { x, y, angle } of this.arrows) {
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
