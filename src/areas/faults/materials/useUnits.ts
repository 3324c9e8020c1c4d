import { useAnswer } from '@/core/answer'
import type { Received } from '@/core/operations'
import { getResult } from '@/core/requests'
import type { MaterialRecord } from './api'

/** Puts the unit of a material into words. */
export function useUnits() {
  const units = useAnswer(() => getResult('api/app/material/materialApi/baseUnitList', {}, { quiet: true }))
  return ({ unit }: Received<MaterialRecord>) => units.answer?.find(({ id }) => id === unit)?.name ?? ''
}
