import { crc32, deflateSync } from 'node:zlib'
import { chance } from './chance.ts'

/** The address of a photo that looks as if it had been taken in the scenic area, another for each number. */
export const photoAt = (number: number) => `/photos/${number}.png`

/** Several in one text, as records keep them. */
export const photosAt = (first: number, count: number) =>
  Array.from({ length: count }, (_, index) => photoAt(first + index)).join()

const [width, height] = [800, 600]

function chunk(name: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(name), data])
  const [length, check] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(data.length)
  check.writeUInt32BE(crc32(body))
  return Buffer.concat([length, body, check])
}

/** Three hills below the sky and the sun. */
function take(number: number): Buffer {
  const luck = (salt: number) => chance(number, salt)
  // Each row begins with its filter, which is none.
  const rowLength = 1 + 3 * width
  const pixels = Buffer.alloc(height * rowLength)

  /** Colours a part of a column. Where it begins within a pixel, what is there shines through. */
  function paint(x: number, top: number, bottom: number, colour: number[]) {
    for (let y = Math.floor(top); y < bottom; y += 1) {
      const share = Math.min(y + 1 - top, 1)
      const start = y * rowLength + 1 + 3 * x
      for (let part = 0; part < 3; part += 1) {
        pixels[start + part] = pixels[start + part]! * (1 - share) + colour[part]! * share
      }
    }
  }

  const sky = [168 + luck(1) * 16, 214 - luck(1) * 20, 235]
  const sun = { x: 100 + luck(2) * 600, y: 110, radius: 44 }
  const hills = [
    [143, 183, 168],
    [111, 163, 107],
    [125 + luck(12) * 60, 165 - luck(13) * 30, 85]
  ].map((colour, index) => ({ colour, top: 300 + 95 * index, shift: 6 * luck(index + 3), length: 110 + 90 * luck(index + 6) }))

  for (let x = 0; x < width; x += 1) {
    paint(x, 0, height, sky)
    const half = Math.sqrt(Math.max(sun.radius ** 2 - (x - sun.x) ** 2, 0))
    if (half) paint(x, sun.y - half, sun.y + half, [255, 246, 216])
    for (const { colour, top, shift, length } of hills) paint(x, top + 50 * Math.sin(x / length + shift), height, colour)
  }

  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(height, 4)
  // Eight bits for each of red, green and blue.
  head.set([8, 2], 8)
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(pixels, { level: 1 })),
    chunk('IEND', Buffer.alloc(0))
  ])
}

const taken = new Map<number, Buffer>()

/** A PNG, which phones draw as fast as what their cameras take. */
export function photo(number: number): Buffer {
  if (!taken.has(number)) taken.set(number, take(number))
  return taken.get(number)!
}
