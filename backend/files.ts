import { randomUUID } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { cameraPage } from './emergencies/cameraPage.ts'
import { placePicture } from './map/placePicture.ts'
import { photo } from './photos.ts'

interface File {
  type: string
  body: string | Buffer
}

const uploaded = new Map<string, File & { body: Buffer }>()

/** Keeps the one file of a multipart body and answers with its address. */
export function storeUpload(body: Buffer, type = ''): { code: number; url: string } {
  const boundary = Buffer.from(`--${/boundary=(.+)$/.exec(type)?.[1] ?? ''}`)
  const start = body.indexOf('\r\n\r\n') + 4
  const head = body.subarray(0, start).toString()
  const name = `${randomUUID()}.${/filename=".*\.(\w+)"/.exec(head)?.[1] ?? 'jpg'}`
  uploaded.set(name, {
    type: /Content-Type: (.+)\r\n/i.exec(head)?.[1] ?? 'application/octet-stream',
    body: body.subarray(start, body.lastIndexOf(boundary) - 2)
  })
  return { code: 0, url: `/files/${name}` }
}

/** Puts a text that the back end has written where it can be fetched, and answers with its address. */
export function storeText(fileName: string, type: string, text: string): string {
  const name = encodeURIComponent(fileName)
  uploaded.set(name, { type, body: Buffer.from(text) })
  return `/files/${name}`
}

const published = new Map<string, File>()

/** Lets everybody read a page without an account, and answers with its address. */
export function publish(name: string, body: string): string {
  published.set(name, { type: 'text/html;charset=utf-8', body })
  return `/published/${name}`
}

const soundRate = 8000

/** A recording of so many seconds, as seeds have it: somebody hums. */
function hum(seconds: number): Buffer {
  const samples = Buffer.from(
    Array.from({ length: seconds * soundRate }, (_, index) => {
      const time = index / soundRate
      const loudness = 30 * Math.abs(Math.sin(time * 5)) * Math.abs(Math.sin(time * 1.3))
      return 128 + loudness * Math.sin(2 * Math.PI * time * (150 + 20 * Math.round(Math.sin(time * 2) * 2)))
    })
  )
  const head = Buffer.alloc(44)
  head.write('RIFF')
  head.writeUInt32LE(36 + samples.length, 4)
  head.write('WAVEfmt ', 8)
  // PCM, one channel, 8 bits
  ;[16, 0x10001, soundRate, soundRate, 0x80001].forEach((value, index) => head.writeUInt32LE(value, 16 + 4 * index))
  head.write('data', 36)
  head.writeUInt32LE(samples.length, 40)
  return Buffer.concat([head, samples])
}

export const soundAt = (seconds: number) => `/sounds/${seconds}.wav`

/** Every number is the same walk in the scenic area, under another picture. */
export const videoAt = (number: number) => `/videos/${number}.mp4`

/** A version that is to come, so that an update can be tried. The package is none. */
const update: Record<string, File> = {
  'version.json': {
    type: 'application/json',
    body: JSON.stringify({
      versionName: '1.1.0',
      url: '/hvrn_app/halvren.apk',
      description: '1. 巡查地图加载更快\n2. 常用功能可以拖动排序\n3. 修复已知问题'
    })
  },
  'halvren.apk': { type: 'application/vnd.android.package-archive', body: '' }
}

const kinds: Record<string, (name: string) => File | undefined> = {
  hvrn_app: (name) => update[name],
  files: (name) => uploaded.get(name),
  published: (name) => published.get(name),
  cameras: (name) => ({ type: 'text/html', body: cameraPage(parseInt(name)) }),
  photos: (name) => ({ type: 'image/png', body: photo(parseInt(name)) }),
  places(name) {
    const [latitude, longitude] = name.split(',').map(parseFloat)
    return latitude && longitude ? { type: 'image/svg+xml', body: placePicture(latitude, longitude) } : undefined
  },
  sounds: (name) => ({ type: 'audio/wav', body: hum(parseInt(name)) }),
  videos: (name) =>
    name.endsWith('.jpg')
      ? { type: 'image/png', body: photo(parseInt(name)) }
      : { type: 'video/mp4', body: readFileSync(new URL('walk.mp4', import.meta.url)) }
}

export const fileAt = (folder: string, name: string) => kinds[folder]?.(name)

/** How long a recording is that the app has made or a seed names. */
export function secondsOf(address: string): number {
  const name = address.split('/').at(-1)!
  const bytesPerSecond = 4000
  return parseInt(name) && address.startsWith('/sounds')
    ? parseInt(name)
    : Math.round((uploaded.get(name)?.body.length ?? 0) / bytesPerSecond)
}
