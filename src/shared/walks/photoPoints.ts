import { shallowReactive } from 'vue'
import { useIntervalFn } from '@vueuse/core'
import type { MapMarker } from '@/components/map/types'
import { keepPicture, markerPicture, previewImage } from '@/components/media/media'
import { masked, toast } from '@/core/feedback'
import { currentLocation, getLocation } from '@/core/location'
import { usePage } from '@/core/page'
import type { MapPoint, Place } from '@/core/points'
import { chooseMedia, uploadFile } from '@/core/upload'
import { dropFile, keepFile, readFile } from '@/platform/files'
import type { Walk } from './walk'

/** A photo taken on the way, as records have it. */
export interface PhotoPoint extends MapPoint {
  image: string
}

/** Until it has been sent its picture is a file on the phone, under its id. */
interface TakenPhoto extends MapPoint {
  id: string
  image?: string
}

export interface WithPhotos {
  photos: readonly TakenPhoto[]
}

/** Takes what wasn't sent off the phone. */
export function dropPhotos({ photos }: WithPhotos) {
  for (const { id, image } of photos) if (!image) void dropFile(id)
}

const photoMarker = (place: Place, id: string | number, picture: string): MapMarker => ({
  latitude: place.latitude,
  longitude: place.longitude,
  id,
  look: 'photo',
  picture
})

/** The photos of a record as markers, whose ids are their places in the list. */
export const photoMarkers = (photos: readonly (Place & { image?: string })[] = []) =>
  photos.map((photo, index) => photoMarker(photo, index, markerPicture(photo.image ?? '')))

const resend = 20_000
/** While the guard stands there, waiting for the position of a photo */
const patience = 5000

/**
 * Photos taken on a walk. Each belongs to the walk at once and is sent in the background, again and again where there is
 * no connection, also after a restart.
 */
export function usePhotoPoints(walk: Walk<WithPhotos>) {
  const { confirm } = usePage()

  const taken = shallowReactive(new Map<string, { file: File; picture: string }>())
  const photos = () => walk.about?.photos ?? []
  const unsent = () => photos().filter(({ image }) => !image)

  function hold(id: string, file: File) {
    taken.set(id, { file, picture: URL.createObjectURL(file) })
  }

  async function send({ id }: TakenPhoto) {
    const { file, picture } = taken.get(id) ?? {}
    const reply = file && (await uploadFile(file))
    if (!reply || reply.error || !reply.url) return
    const image = reply.url
    keepPicture(image, picture!)
    walk.change({ photos: photos().map((photo) => (photo.id === id ? { ...photo, image } : photo)) })
    await dropFile(id)
  }

  async function restore() {
    for (const { id } of unsent()) {
      const file = await readFile(id)
      if (file) hold(id, file)
    }
  }

  let sending = restore()
  const sendAll = () =>
    (sending = sending.then(async () => {
      for (const photo of unsent()) await send(photo)
    }))
  useIntervalFn(sendAll, resend, { immediateCallback: true })

  async function take() {
    const [file] = await chooseMedia({ album: false })
    if (!file) return
    const place = (await masked(getLocation(true, performance.now() + patience))) || currentLocation.value
    if (!place) return toast('未获取到当前位置，请稍后再试')
    const id = crypto.randomUUID()
    hold(id, file)
    await keepFile(id, file)
    walk.change({ photos: [...photos(), { ...place, id }] })
    void sendAll()
  }

  const pictureOf = ({ id, image }: TakenPhoto) => (image ? markerPicture(image) : taken.get(id)?.picture)

  return {
    take,
    get markers() {
      return photos().map((photo) => photoMarker(photo, photo.id, pictureOf(photo) ?? ''))
    },
    preview(marker: MapMarker) {
      const photo = photos().find(({ id }) => id === marker.id)
      const picture = photo && (photo.image ?? taken.get(photo.id)?.picture)
      if (picture) previewImage(0, [picture])
    },
    /** What a report sends of them: nothing while some are missing that the user doesn't want to do without. */
    async findSent(): Promise<PhotoPoint[] | undefined> {
      if (unsent().length) await masked(sendAll(), '正在上传照片')
      const missing = unsent().length
      if (missing && !(await confirm(`有${missing}张照片没有上传成功，是否不带这些照片提交？`))) return undefined
      return photos().flatMap(({ latitude, longitude, image }) => (image ? [{ longitude, latitude, image }] : []))
    }
  }
}
