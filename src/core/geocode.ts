import { locate } from './location'
import type { MapPoint } from './points'
import { getResult } from './requests'

declare module './operations' {
  interface Operations {
    'api/app/base/mapApi/geocode': Get<MapPoint, { regeocode: { formatted_address?: string } }>
  }
}

/** The address of a position in words, empty where it has none. Nothing, once the user has been told, when asking failed. */
export async function geocode({ latitude, longitude }: MapPoint): Promise<string | undefined> {
  const reply = await getResult('api/app/base/mapApi/geocode', { latitude, longitude })
  return reply && (reply.data?.regeocode?.formatted_address ?? '')
}

/**
 * Where the user is, with its address, for a record of having been here. Answers nothing once the user has been told that
 * it can't be made.
 */
export async function locateWithAddress(): Promise<(MapPoint & { address: string }) | undefined> {
  const position = await locate()
  const address = position && (await geocode(position))
  return position && address !== undefined ? { ...position, address } : undefined
}
