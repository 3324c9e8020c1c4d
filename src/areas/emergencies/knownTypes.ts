import { createGlobalState } from '@vueuse/core'
import type { Received } from '@/core/operations'
import { askWhile } from '@/core/polling'
import { getList, type RequestOptions } from '@/core/requests'
import { isLogin } from '@/core/session'
import { storedRef } from '@/platform/storage'
import type { SecurityType } from './api'

/** The kinds of emergency as they were read last */
export const knownTypes = storedRef<Received<SecurityType>[]>('securityTypes')

export async function readTypes(options?: RequestOptions) {
  const reply = await getList('api/app/securityManagement/scenicSpotSecurityEventApi/securityTypeList', {}, options)
  if (reply?.data) knownTypes.value = reply.data
  return reply
}

// The page's code is there from the start. Whoever needs help for the first time may have no connection.
createGlobalState(() =>
  askWhile(
    () => isLogin() && !knownTypes.value,
    async (options) => {
      await readTypes(options)
      return 20_000
    }
  )
)()
