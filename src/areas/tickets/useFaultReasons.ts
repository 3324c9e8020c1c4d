import { computed } from 'vue'
import { useAnswer } from '@/core/answer'
import { getResult } from '@/core/requests'

/** What can have caused a fault. A cause that was chosen earlier stays on offer. */
export function useFaultReasons(earlier: () => { id?: string; name?: string }) {
  const reasons = useAnswer(() => getResult('api/app/work/workOrderCommonApi/reason'))
  return computed(() => {
    const options = reasons.answer?.map(({ text = '', value = '' }) => ({ text, value })) ?? []
    const { id, name } = earlier()
    const isMissing = id && name && !options.some(({ value }) => value === id)
    return isMissing ? [...options, { text: name, value: id }] : options
  })
}
