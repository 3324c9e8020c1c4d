import { Canvas } from 'leaflet'

/** Leaflet's canvas loses count of the frames that it has asked for. One may come when the map has gone. */
export class PathCanvas extends Canvas {
  _redraw() {
    // @ts-expect-error Leaflet's types leave out what its layers may override
    if (this._map) super._redraw()
  }
}
