import { toast } from '@/core/feedback'
import type { PathWith, Received } from '@/core/operations'
import { sendFile } from '@/core/upload'
import { masked } from '@/core/waiting'
import { shrinkPhoto } from '@/platform/photos'

/** A file that came with a request, as the back end has kept it. */
export interface UploadedFile {
  url: string
}

export interface PlateReading {
  plate: string
  /** The photo that it was read from */
  plateImage?: string
}

/** The characters of a plate, each in its cell. Only vehicles with a plate for new energies fill the last. */
export const cellsOf = (plate = '') => Array.from({ length: 8 }, (_, index) => [...plate][index] ?? '')

/** The plate as text, once it is whole. */
export const plateOf = (cells: readonly string[]) => (cells.slice(0, 7).every(Boolean) ? cells.join('') : '')

/** Whoever waits longer types it. */
const patience = 20_000

/** Reads the plate on a photo. Answers nothing once the user has been told that there is none. */
export async function readPlate(path: PathWith<'POST'> & `${string}/photographPlate`, photo: File) {
  const sent = shrinkPhoto(photo).then((small) =>
    sendFile<{ data?: Received<PlateReading> }>(path, small, { timeout: patience })
  )
  const reply = await masked(sent, { text: '正在识别车牌' })
  if (!reply || (reply.error && reply.reported)) return undefined
  if (!reply.error && reply.data?.plate) return reply.data
  toast(reply.error ? reply.msg : '没有识别到车牌，请重拍或手动输入')
  return undefined
}
