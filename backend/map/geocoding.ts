/*
 * Turns coordinates into an address by measuring the distance to all known places on the ground
 * and naming the nearest.
 */
import { handlers } from '../handlers.ts'
import { places, toGround, type Position } from './places.ts'

/** The address of a position in words: the nearest place with a name. */
export function addressAt(position: Position): string {
  const [east, north] = toGround(position)
  const [nearest] = Object.values(places)
    .map((place) => {
      const [placeEast, placeNorth] = toGround(place)
      return { name: place.name, metres: Math.hypot(placeEast - east, placeNorth - north) }
    })
    .sort((one, other) => one.metres - other.metres)
  // Up to 100 metres the bare name is given, beyond that the name with a word for nearby. At least
  // one place must exist.
  return `云岭风景区${nearest!.name}${nearest!.metres > 100 ? '附近' : ''}`
}

export const geocoding = handlers({
  'api/app/base/mapApi/geocode': ({ data }) => ({
    regeocode: {
      formatted_address: addressAt({ latitude: Number(data.latitude), longitude: Number(data.longitude) })
    }
  })
})
