import { capture, chooseFromAlbum, type MediaKind } from '@/platform/camera'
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

export interface Uploaded {
  /** Addresses of the files that arrived, in their order. */
  urls: string[]
  failed: File[]
}

/**
 * Sends photos and videos one after the other. What fails doesn't stop the rest; the user is told once, unless the
 * signal has called the rest back.
 */
export async function uploadFiles(
  files: readonly File[],
  onProgress?: (index: number, share: number) => void,
  signal?: AbortSignal
): Promise<Uploaded> {
  const urls: string[] = []
  const failed: File[] = []
  const reasons = new Set<string>()
  for (const [index, file] of files.entries()) {
    const reply = await sendFile<{ url?: string; msg?: string }>(
      'api/app/facilities/commonApi/common/upload',
      file,
      { onProgress: (share) => onProgress?.(index, share), signal }
    )
    // Nobody waits any longer, or the session has ended and the user knows.
    if (signal?.aborted || (reply.error && reply.reported)) return { urls, failed: [...failed, ...files.slice(index)] }
    if (!reply.error && reply.url) {
      urls.push(reply.url)
    } else {
      failed.push(file)
      reasons.add(reply.msg || '上传失败')
    }
  }
  if (failed.length) toast((failed.length > 1 ? `${failed.length}个文件上传失败\n` : '') + [...reasons].join('\n'))
  return { urls, failed }
}
