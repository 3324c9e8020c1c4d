import type { MapMarker } from '@/components/map/types'
import { awaitFiles } from '@/components/media/awaitFiles'
import { markerPicture, previewImage } from '@/components/media/media'
import { chooseMedia } from '@/core/chooseMedia'
import { masked } from '@/core/feedback'
import { keepFile, sentAddress } from '@/core/keptFiles'
import { getLocation, recentLocation } from '@/core/location'
import { usePage } from '@/core/page'
import type { MapPoint, Place } from '@/core/points'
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
  photos.map(
    ({ latitude, longitude, image = '' }, id): MapMarker => ({ latitude, longitude, id, look: 'photo', picture: markerPicture(image) })
  )

/** While the guard stands there, waiting for the position of a photo */
const patience = 5000

/** Photos taken on a walk. Each belongs to the walk at once, and is sent in the background. */
export function usePhotoPoints(walk: Walk<WithPhotos>) {
  const { confirm } = usePage()

  const photos = () => walk.about?.photos ?? []

  /** Only a reading of this walk may stand in for one of now. */
  async function findPlace(): Promise<MapPoint | undefined> {
    const here = await masked(getLocation(true, performance.now() + patience), '正在定位')
    const place = here || (walk.track.length ? recentLocation() : undefined)
    if (place) return place
    const again = await confirm({ content: '未获取到当前位置，是否重试？', confirmText: '重试' })
    return again ? findPlace() : undefined
  }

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
