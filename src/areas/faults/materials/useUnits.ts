import { optionOf } from '@/components/form/options'
import { useAnswer } from '@/core/answer'
import type { Received } from '@/core/operations'
import { getList } from '@/core/requests'
import type { MaterialRecord } from './api'

/** Puts the unit of a material into words, or leaves it as it came where the list doesn't help. */
export function useUnits() {
  const units = useAnswer(() => getList('api/app/material/materialApi/baseUnitList', {}, { quiet: true }))
  return ({ unit = '' }: Received<MaterialRecord>) => {
    if (!units.answer && !units.failed) return ''
    return optionOf(units.answer, unit)?.text || unit
  }
}
