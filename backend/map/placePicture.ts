/*
 * Draws a 512 by 256 picture centred on a coordinate, by nesting nine map tiles from tile and
 * laying a pin on top. The coordinate becomes fractional tile numbers: the whole part picks the
 * tiles, the fraction shifts them.
 */
import { tile } from './tiles.ts'

const zoom = 16
const side = 256

/** A small map around a place, with a pin. */
export function placePicture(latitude: number, longitude: number): string {
  const span = 2 ** zoom
  const column = ((longitude + 180) / 360) * span
  const row = (0.5 - Math.asinh(Math.tan((latitude * Math.PI) / 180)) / (2 * Math.PI)) * span
  const [width, height] = [2 * side, side]
  const squares = [-1, 0, 1].flatMap((right) =>
    [-1, 0, 1].map((down) => {
      const [x, y] = [Math.floor(column) + right, Math.floor(row) + down]
      // A column ending in .25 puts the middle tile's left edge at 256 - 0.25 * 256 = 192, so the
      // place lands on the centre.
      const left = width / 2 + (x - column) * side
      const top = height / 2 + (y - row) * side
      return `<g transform="translate(${left.toFixed(1)} ${top.toFixed(1)})">${tile(zoom, x, y)}</g>`
    })
  )
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">`,
    '<rect width="100%" height="100%" fill="#EEF0EC"/>',
    ...squares,
    `<g transform="translate(${width / 2} ${height / 2})"><path fill="#FF5B4B" d="M0 0C-12-14-14-20-14-26a14 14 0 1 1 28 0C14-20 12-14 0 0Z"/>`,
    '<circle cy="-26" r="5" fill="#fff"/></g></svg>'
  ].join('')
}
