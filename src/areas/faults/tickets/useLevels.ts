import { computed } from 'vue'
import { useAnswer } from '@/core/answer'
import { getList } from '@/core/requests'

const usual = [
  { id: 'NORMAL', name: '一般' },
  { id: 'IMPORTANT', name: '重要' },
  { id: 'EMERGENCY', name: '紧急' }
]

/** How urgent something can be, also while the back end doesn't say. */
export function useLevels() {
  const known = useAnswer(() => getList('api/app/work/workOrderCommonApi/level', {}, { quiet: true }))
  return computed(() => (known.answer?.length ? known.answer : usual))
}
