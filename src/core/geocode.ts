import type { Position } from '@/platform/position'
import { getResult } from './requests'

declare module './operations' {
  interface Operations {
    'api/app/base/mapApi/geocode': Get<Position, { regeocode: { formatted_address?: string } }>
  }
}

/** The address of a position in words, empty where it has none. Nothing, once the user has been told, when asking failed. */
export async function geocode({ latitude, longitude }: Position): Promise<string | undefined> {
  const reply = await getResult('api/app/base/mapApi/geocode', { latitude, longitude })
  return reply && (reply.data.regeocode.formatted_address ?? '')
}
