/** A position on the datum of Chinese maps */
export interface MapPoint {
  latitude: number
  longitude: number
}

/** A position as records bring it: as numbers or texts, or not at all */
export interface Place {
  latitude?: number | string
  longitude?: number | string
}

/** The position of a record, unless it has none: where it is missing, empty or 0. */
export function pointOf(place: Place | undefined): MapPoint | undefined {
  const latitude = Number(place?.latitude)
  const longitude = Number(place?.longitude)
  return latitude && longitude ? { latitude, longitude } : undefined
}

export const pointsOf = (places: readonly (Place | undefined)[]) => places.flatMap((place) => pointOf(place) ?? [])

/** Reads a line or an outline as records hold it: longitude, latitude, longitude, latitude …, in one text or in several. */
export function readPoints(text: string | readonly string[] = ''): MapPoint[] {
  const numbers = String(text).split(',')
  return pointsOf(numbers.flatMap((latitude, index) => (index % 2 ? { latitude, longitude: numbers[index - 1] } : [])))
}

export const writePoints = (points: readonly MapPoint[]) =>
  points.flatMap(({ latitude, longitude }) => [longitude, latitude]).join()

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** In metres, to the decimetre */
export function getDistance(one: MapPoint, other: MapPoint): number {
  const [from, to] = [radians(one.latitude), radians(other.latitude)]
  const across = Math.sin((from - to) / 2) ** 2
  const along = Math.sin(radians(one.longitude - other.longitude) / 2) ** 2
  const angle = 2 * Math.asin(Math.sqrt(across + Math.cos(from) * Math.cos(to) * along))
  return Math.round(angle * 63_781_370) / 10
}

/** How long a line is, in metres */
export const getLength = (line: readonly MapPoint[]) =>
  line.slice(1).reduce((length, point, index) => length + getDistance(line[index]!, point), 0)

/** Whether the outline lies around the point: a line from there to the east crosses it an odd number of times. */
export function isWithin({ latitude, longitude }: MapPoint, outline: readonly MapPoint[]): boolean {
  const crossings = outline.filter((corner, index) => {
    const next = outline[(index + 1) % outline.length]!
    if (corner.latitude > latitude === next.latitude > latitude) return false
    const share = (latitude - corner.latitude) / (next.latitude - corner.latitude)
    return corner.longitude + share * (next.longitude - corner.longitude) > longitude
  })
  return crossings.length % 2 === 1
}
