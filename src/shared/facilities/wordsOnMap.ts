import { recentLocation } from '@/core/location'
import { getDistance, getLength, readPoints } from '@/core/points'

/** For whoever is to choose between what they and a colleague have drawn: coordinates tell nobody anything. */
export function wordsOfPlace(place: unknown): string {
  const [point] = readPoints(place as string)
  const here = recentLocation()
  return here && point ? `离您现在的位置${Math.round(getDistance(here, point))}米` : String(place)
}

/** The same for a line or an outline */
export function wordsOfCourse(course: unknown): string {
  const points = readPoints(course as string)
  return `${points.length}个点位，全长${Math.round(getLength(points))}米`
}
