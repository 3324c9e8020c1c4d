import { wgs84togcj02 } from '../src/core/coordinates.ts'

/** What a phone reads at a place on the map. */
export function readingAt(latitude: number, longitude: number) {
  const reading = { latitude, longitude, accuracy: 10 }
  for (let round = 0; round < 4; round += 1) {
    const place = wgs84togcj02(reading)
    reading.latitude += latitude - place.latitude
    reading.longitude += longitude - place.longitude
  }
  return reading
}
