import { useAnswer } from '@/core/answer'
import { getList } from '@/core/requests'

/** Why something can be closed. It is known by the time somebody wants to, also without a connection. */
export const useCloseReasons = () => useAnswer(() => getList('api/app/work/workOrderAssignApi/workOrderCloseReason'))
