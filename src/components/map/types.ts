import type { IconName } from '../icons/icons'
import type { MapPoint } from './points'

export interface MapMarker extends MapPoint {
  id: string | number
  /** A pin or a picture stands on the place; a portrait is round and lies over it. */
  look?: 'pin' | 'portrait' | 'picture'
  /** Of the pin, the portrait's ground and the label */
  colour?: string
  /** Address of the portrait or picture */
  picture?: string
  /** What the pin shows inside, or the portrait while it has no picture: an icon, or a character or number */
  icon?: IconName
  text?: string
  /** Always to be seen above the marker */
  label?: string
  /** Width in px */
  size?: number
}

export interface MapLine {
  id?: string | number
  points: readonly MapPoint[]
  colour?: string
  width?: number
  dotted?: boolean
  arrows?: boolean
}

interface MapAreaStyle {
  id?: string | number
  stroke?: string
  fill?: string
  width?: number
}

export interface MapPolygon extends MapAreaStyle {
  points: readonly MapPoint[]
}

export interface MapCircle extends MapAreaStyle {
  centre: MapPoint
  /** In metres */
  radius: number
}
