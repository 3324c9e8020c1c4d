import { useOnce } from '@/core/once'
import { getResult } from '@/core/requests'
import { openPage, topPage } from '@/platform/pages'
import type { FunctionItem } from './api'
import { workObjList } from './workObjList'

/** Records that a function is used and opens its page. One that this version of the app doesn't know opens nothing. */
export const { run: openFunction } = useOnce(async ({ resourceId, code }: FunctionItem) => {
  const here = topPage.value
  const recorded = await getResult('api/app/functions/functionsApi/saveRecentUse', { resourceId }, 'POST')
  const path = workObjList[code]?.path
  if (recorded && path && topPage.value === here) openPage(path)
})
