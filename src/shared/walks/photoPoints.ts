import type { MapMarker } from '@/components/map/types'
import { awaitFiles } from '@/components/media/awaitFiles'
import { markerPicture, previewImage } from '@/components/media/media'
import { chooseMedia } from '@/core/chooseMedia'
import { keepFile, sentAddress } from '@/core/keptFiles'
import type { MapPoint, Place } from '@/core/points'
import { usePlaceOnWalk } from './usePlaceOnWalk'
import type { Walk } from './walk'

/** A photo taken on the way, as records have it. */
export interface PhotoPoint extends MapPoint {
  image: string
}

export interface WithPhotos {
  photos: readonly PhotoPoint[]
}

/** The photos of a walk or a record as markers, whose ids are their places in the list. */
export const photoMarkers = (photos: readonly (Place & { image?: string })[] = []) =>
  photos.map(({ latitude, longitude, image = '' }, id): MapMarker => ({
    latitude,
    longitude,
    id,
    look: 'photo',
    picture: markerPicture(image)
  }))

/** Photos taken on a walk. Each belongs to the walk at once, and is sent in the background. */
export function usePhotoPoints(walk: Walk<WithPhotos>) {
  const findPlace = usePlaceOnWalk(walk)
  const photos = () => walk.about?.photos ?? []

  return {
    async take() {
      const [file] = await chooseMedia({ album: false })
      const place = file && (await findPlace())
      if (!place) return
      const image = keepFile(file, walk.name)
      walk.change({ photos: [...photos(), { ...place, image }] })
    },
    get markers() {
      return photoMarkers(photos())
    },
    preview({ id }: MapMarker) {
      const photo = photos().find((_, index) => index === id)
      if (photo) previewImage(0, [photo.image])
    },
    /** What a report sends of them. Nothing when the user thinks better of it. */
    async findSent(): Promise<PhotoPoint[] | undefined> {
      if (!(await awaitFiles(photos().map(({ image }) => image)))) return undefined
      return photos().flatMap(({ latitude, longitude, image }) => {
        const sent = sentAddress(image)
        return sent ? [{ longitude, latitude, image: sent }] : []
      })
    }
  }
}
