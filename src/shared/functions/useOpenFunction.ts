import { toastOnThisPage } from '@/core/feedback'
import { usePage } from '@/core/page'
import { myRequest } from '@/core/requests'
import type { FunctionItem } from './api'
import { workModule } from './workObjList'

/** Notes that a function is used. Nobody waits for that, but is told where the back end refuses it. */
async function noteUse(resourceId: string) {
  const tell = toastOnThisPage()
  const reply = await myRequest('POST', 'api/app/functions/functionsApi/saveRecentUse', { resourceId })
  if (reply.error && !reply.lost && !reply.reported) tell(reply.msg)
}

/** Opens a function's page. One that this version of the app doesn't know opens nothing. */
export function useOpenFunction() {
  const { openPage } = usePage()

  return ({ resourceId, code }: FunctionItem) => {
    const module = workModule(code)
    if (module) openPage(module)
    void noteUse(resourceId)
  }
}
