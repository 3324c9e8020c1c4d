import { Directory, Filesystem } from '@capacitor/filesystem'
import type { Transfer } from './http'

const directory = Directory.Cache
const folder = 'handed'

/** The page hands files over in parts: a video as a whole would fill the phone's memory. */
const partSize = 2 ** 20

const clear = () => Filesystem.rmdir({ path: folder, directory, recursive: true }).catch(() => {})

/** What an earlier run of the app has left there goes first. */
let cleared = clear()

/** Takes back everything, as when its user signs out. */
export function takeAllBack() {
  cleared = clear()
}

function readPart(part: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).replace(/^.*,/, ''))
    reader.onerror = () => reject(new Error(reader.error?.message))
    reader.readAsDataURL(part)
  })
}

/**
 * Copies a file to where the phone's own senders and viewers reach it, and answers its address there. It stays until it
 * is taken back, its user signs out or the app starts anew.
 */
export async function handOver(file: Blob, fileName: string, { signal, onProgress }: Transfer = {}) {
  await cleared
  const own = { path: `${folder}/${crypto.randomUUID()}`, directory }
  const copy = { path: `${own.path}/${fileName.replace(/[/\\]/g, '-')}`, directory }
  const takeBack = () => Filesystem.rmdir({ ...own, recursive: true }).catch(() => {})
  try {
    await Filesystem.writeFile({ ...copy, data: '', recursive: true })
    for (let start = 0; start < file.size; start += partSize) {
      signal?.throwIfAborted()
      await Filesystem.appendFile({ ...copy, data: await readPart(file.slice(start, start + partSize)) })
      onProgress?.(start / file.size)
    }
    return { uri: (await Filesystem.getUri(copy)).uri, takeBack }
  } catch (error) {
    void takeBack()
    throw error
  }
}
