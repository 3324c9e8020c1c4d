/*
 * Draws a text as a QR code and returns it as an SVG data URL.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer'

const writer = createRequire(import.meta.url).resolve('zxing-wasm/writer/zxing_writer.wasm')
// Hands the library its WebAssembly bytes from disk, before the first code is written, so it
// needn't fetch them.
prepareZXingModule({ overrides: { wasmBinary: readFileSync(writer).buffer } })

/** A QR code as a picture, with its text below for those who can't scan it. */
export async function codePicture(text: string): Promise<string> {
  const { svg } = await writeBarcode(text, { format: 'QRCode', scale: 8 })
  const size = Number(/width="(\d+)"/.exec(svg)?.[1])
  const code = svg.slice(svg.indexOf('<g'), svg.indexOf('</svg>'))
  const words = `<text x="${size / 2}" y="${size + 20}" font-size="18" font-family="monospace" text-anchor="middle">${text}</text>`
  // The extra 30 units hold the text: a code 200 wide gets a height of 230, with the baseline at
  // 220.
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size + 30}">${code}${words}</svg>`
  return `data:image/svg+xml,${encodeURIComponent(picture)}`
}
