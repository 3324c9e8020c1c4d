import { locate } from './location'
import type { MapPoint } from './points'
import { getResult } from './requests'
import { masked } from './waiting'

declare module './operations' {
  interface Operations {
    'api/app/base/mapApi/geocode': Get<MapPoint, { regeocode: { formatted_address?: string } }>
  }
}

const patience = 5000

/** The address of a position in words. Empty where it has none, or none comes: nobody is held up by it. */
export async function geocode({ latitude, longitude }: MapPoint): Promise<string> {
  const options = { quiet: true, timeout: patience }
  const reply = await getResult('api/app/base/mapApi/geocode', { latitude, longitude }, options)
  return reply?.data?.regeocode?.formatted_address ?? ''
}

async function findHere(needed: boolean): Promise<(MapPoint & { address: string }) | undefined> {
  const position = await locate(needed)
  return position && { ...position, address: await geocode(position) }
}

/** Where the user is, with its address, for a record of having been here, which waits for it in sight of the user. */
export const locateWithAddress = () => masked(findHere(true), { text: '正在定位' })

/** The same for a record that can do without. Nothing means that its user has gone on to something else. */
export const locateIfPossible = () =>
  masked(
    findHere(false).then((here): Partial<NonNullable<typeof here>> => here ?? {}),
    { text: '正在定位' }
  )
