import { getResult } from '@/core/requests'
import { openPage, topPage } from '@/platform/pages'
import type { FunctionItem } from './api'
import { workObjList } from './workObjList'

let chosen: FunctionItem

/**
 * Records that a function is used and opens its page, unless another has been chosen meanwhile. One that this version of
 * the app doesn't know opens nothing.
 */
export async function openFunction(item: FunctionItem) {
  const { resourceId, code } = (chosen = item)
  const here = topPage.value
  const recorded = await getResult('api/app/functions/functionsApi/saveRecentUse', { resourceId }, 'POST')
  const path = workObjList[code]?.path
  if (recorded && path && chosen === item && topPage.value === here) openPage(path)
}
