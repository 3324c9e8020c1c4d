import type { MapMarker } from '@/components/map/types'
import { awaitFiles } from '@/components/media/awaitFiles'
import { markerPicture, previewImage } from '@/components/media/media'
import { chooseMedia } from '@/core/chooseMedia'
import { toast } from '@/core/feedback'
import { keepFile, sentAddress } from '@/core/keptFiles'
import { recentLocation } from '@/core/location'
import { pointOf, type MapPoint, type Place } from '@/core/points'
import { placeOnWalk } from './placeOnWalk'
import type { Walk } from './walk'

/** A photo taken on the way, as records have it. */
export interface PhotoPoint extends MapPoint {
  image: string
}

/** The same on the phone, which may be yet to find out where that was */
type KeptPhoto = Partial<MapPoint> & { image: string }

export interface WithPhotos {
  photos: readonly KeptPhoto[]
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
  const kept = () => walk.about?.photos ?? []
  /** What was taken before anybody knew where is shown where the track begins. */
  const photos = () => kept().map((photo): KeptPhoto => ({ ...walk.track[0], ...photo }))

  return {
    async take() {
      const [file] = await chooseMedia({ album: false })
      if (!file) return
      const image = keepFile(file, walk.name)
      const lastKnown = recentLocation() ?? walk.track.at(-1)
      walk.change({ photos: [...kept(), { ...lastKnown, image }] })
      if (!lastKnown) toast('照片已保存，定位后显示在地图上')
      const place = await placeOnWalk(walk)
      walk.change({ photos: kept().map((photo) => (photo.image === image ? { ...photo, ...place } : photo)) })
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
      return photos().flatMap((photo) => {
        const [place, image] = [pointOf(photo), sentAddress(photo.image)]
        return place && image ? [{ ...place, image }] : []
      })
    }
  }
}
