import { useAnswer } from '@/core/answer'
import { getList } from '@/core/requests'
import type { PatrolType } from './api'

/** What can be found on a patrol, or of what kind one along a line is. They stay on the phone for where there is no signal. */
export const usePatrolTypes = (type?: PatrolType) =>
  useAnswer(() => getList('api/app/work/inspectionLogApi/inspectionTypeList', { type }), {
    keptAs: `patrolTypes.${type ?? 'LINE'}`
  })
