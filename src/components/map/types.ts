import type { Place } from '@/core/points'
import type { IconName } from '../icons/icons'

// What stands on the map takes its place from a record as it is. Without one it isn't drawn.

export interface MarkerLook {
  /** A pin, a picture or a photo in its frame stands on the place; a portrait is round and lies over it. */
  look?: 'pin' | 'portrait' | 'picture' | 'photo'
  /** Of the pin, the portrait's ground and the label */
  colour?: string
  /** Address of the portrait, picture or photo */
  picture?: string
  /** What the pin shows inside, or the portrait while it has no picture: an icon, or a character or number */
  icon?: IconName
  text?: string
  /** Always to be seen above the marker */
  label?: string
  /** Width in px */
  size?: number
}

export interface MapMarker extends Place, MarkerLook {
  id: string | number
}

export interface MapLine {
  id?: string | number
  points: readonly Place[]
  colour?: string
  width?: number
  dotted?: boolean
  arrows?: boolean
  /** Lies under the other lines. */
  below?: boolean
}

interface MapAreaStyle {
  id?: string | number
  stroke?: string
  fill?: string
  width?: number
}

export interface MapPolygon extends MapAreaStyle {
  points: readonly Place[]
}

export interface MapCircle extends MapAreaStyle {
  centre: Place
  /** In metres */
  radius: number
}
