import { envConfig, fileAddress, ownFiles } from '@/core/environment'
import { openLazyLayer } from '@/core/newerApp'
import { stopSound } from '@/core/sound'

/** Endings as phones write them. */
export const isVideo = (file: string) => /\.(mp4|Mp4|MP4|mov|Mov|MOV|avi|Avi|AVI)$/.test(file)

/** The picture that stands for a file. The back end keeps one beside every video. */
export const coverOf = (file: string) => fileAddress(isVideo(file) ? file.replace(/[^.]+$/, 'jpg') : file)

/** The same for a marker on a map. */
export const markerPicture = (photo: string) =>
  ownFiles.get(photo) ?? (fileAddress(photo) && `${envConfig.domain}image/public/get?url=${encodeURIComponent(photo)}`)

/** Shows the photos among the files full screen, beginning with the given one. */
export function previewImage(current: number | string, files: readonly string[]) {
  const photos = files.filter((file) => !isVideo(file))
  const start = photos.indexOf(typeof current === 'number' ? (files[current] ?? '') : current)
  if (photos.length) void openLazyLayer(() => import('./PhotoLayer.vue'), { photos, start: Math.max(start, 0) })
}

export function playVideo(file: string) {
  stopSound()
  void openLazyLayer(() => import('./VideoLayer.vue'), { file })
}
