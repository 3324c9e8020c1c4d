import { getResult } from './requests'

interface Position {
  latitude: number
  longitude: number
}

declare module './operations' {
  interface Operations {
    'api/app/base/mapApi/geocode': Get<Position, { regeocode: { formatted_address: string } }>
  }
}

/** The address of a position in words; nothing, once the user has been told, when it can't be had. */
export async function geocode({ latitude, longitude }: Position): Promise<string | undefined> {
  const reply = await getResult('api/app/base/mapApi/geocode', { latitude, longitude })
  return reply?.data.regeocode.formatted_address
}
