import { defineAsyncComponent } from 'vue'
import { envConfig, fileAddress, ownFiles } from '@/core/environment'
import { stopSound } from '@/core/sound'
import { openLayer } from '@/platform/pages'

/** Endings as phones write them. */
export const isVideo = (file: string) => /\.(mp4|Mp4|MP4|mov|Mov|MOV|avi|Avi|AVI)$/.test(file)

/** The picture that stands for a file. The back end keeps one beside every video. */
export const coverOf = (file: string) => fileAddress(isVideo(file) ? file.replace(/[^.]+$/, 'jpg') : file)

/** The same for a marker on a map. */
export const markerPicture = (photo: string) =>
  ownFiles.get(photo) ?? (fileAddress(photo) && `${envConfig.domain}image/public/get?url=${encodeURIComponent(photo)}`)

const PhotoLayer = defineAsyncComponent(() => import('./PhotoLayer.vue'))
const VideoLayer = defineAsyncComponent(() => import('./VideoLayer.vue'))

/** Shows the photos among the files full screen, beginning with the given one. */
export function previewImage(current: number | string, files: readonly string[]) {
  const photos = files.filter((file) => !isVideo(file))
  const start = photos.indexOf(typeof current === 'number' ? (files[current] ?? '') : current)
  if (photos.length) void openLayer(PhotoLayer, { photos, start: Math.max(start, 0) })
}

export function playVideo(file: string) {
  stopSound()
  void openLayer(VideoLayer, { file })
}
