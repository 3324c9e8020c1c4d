import { capture, chooseFromAlbum, type MediaKind } from '@/platform/camera'
import type { Transfer } from '@/platform/http'
import { askChoice, toast } from './feedback'
import { sendFile } from './requests'

export interface MediaSources {
  kinds?: readonly MediaKind[]
  /** Whether files may come from the album, too, and not only from the camera. */
  album?: boolean
  /** Most files to be chosen at once. */
  max?: number
}

/** Lets the user take a photo or video, or choose from the album. */
export async function chooseMedia({ kinds = ['image'], album = true, max = 1 }: MediaSources = {}): Promise<File[]> {
  const cameras = kinds.map((kind) => (kind === 'image' ? '拍照' : '录像'))
  const sources = album ? [...cameras, '从手机相册选择'] : cameras
  const source = sources.length > 1 ? await askChoice(sources) : sources[0]
  if (!source) return []

  const files = await (source === '从手机相册选择'
    ? chooseFromAlbum(kinds, max > 1)
    : capture(source === '拍照' ? 'image' : 'video'))
  if (files.length > max) toast(`最多还能选${max}个，其余的没有添加`)
  return files.slice(0, max)
}

/** A file on its way, which can be called back by itself. */
export interface Upload extends Transfer {
  file: File
}

/** Sends one file, whose address the back end answers. The user isn't told of a failure. */
export const uploadFile = (file: File, transfer?: Transfer) =>
  sendFile<{ url?: string; msg?: string }>('api/app/facilities/commonApi/common/upload', file, transfer)

/**
 * Sends photos and videos one after the other. Answers their addresses in the same order, and none for what failed or
 * was called back. What fails doesn't stop the rest; the user is told once.
 */
export async function uploadFiles(uploads: readonly Upload[]): Promise<(string | undefined)[]> {
  const urls: (string | undefined)[] = []
  const reasons: string[] = []
  for (const { file, ...transfer } of uploads) {
    if (transfer.signal?.aborted) {
      urls.push(undefined)
      continue
    }
    const reply = await uploadFile(file, transfer)
    urls.push(reply.error ? undefined : reply.url)
    // The session has ended, which the user knows.
    if (reply.error && reply.reported) break
    if (!urls.at(-1) && !transfer.signal?.aborted) reasons.push(reply.msg || '上传失败')
  }
  if (reasons.length) {
    toast((reasons.length > 1 ? `${reasons.length}个文件上传失败\n` : '') + [...new Set(reasons)].join('\n'))
  }
  return urls
}
