import { capture, chooseFromAlbum, type MediaKind } from '@/platform/camera'
import { mayUseCamera } from '@/platform/native'
import { askChoice, toast } from './feedback'
import { askToAllow } from './permissions'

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

  if (source !== '从手机相册选择') {
    const taken = await capture(source === '拍照' ? 'image' : 'video')
    // A phone that keeps its camera back hands over nothing, as if the user had gone back.
    if (!taken.length && !(await mayUseCamera())) await askToAllow('相机')
    return taken
  }
  const files = await chooseFromAlbum(kinds, max > 1)
  if (files.length > max) toast(`已添加${max}个，达到上限，其余没有添加`)
  return files.slice(0, max)
}
