/*
 * Offers the fetched causes together with the one a record already had; earlier is called inside
 * the computed, so reactive values it reads are followed.
 */
import { computed } from 'vue'
import { choicesOf } from '@/components/form/options'
import { useAnswer } from '@/core/answer'
import { getList } from '@/core/requests'

/** What can have caused a fault. */
export function useFaultReasons(earlier: () => { id?: string; name?: string }) {
  const reasons = useAnswer(() => getList('api/app/work/workOrderCommonApi/reason'))
  return computed(() => choicesOf(reasons, earlier()))
}
