import { usePage } from '@/core/page'
import { postResult } from '@/core/requests'
import type { FunctionItem } from './api'
import { workModule } from './workObjList'

/**
 * Records that a function is used and opens its page, unless another has been chosen meanwhile. One that this version of
 * the app doesn't know opens nothing.
 */
export function useOpenFunction() {
  const { openPage } = usePage()
  let chosen: FunctionItem | undefined

  return async (item: FunctionItem) => {
    const { resourceId, code } = (chosen = item)
    const recorded = await postResult('api/app/functions/functionsApi/saveRecentUse', { resourceId })
    const module = workModule(code)
    if (recorded && module && chosen === item) openPage(module)
  }
}
