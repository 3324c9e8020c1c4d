import { useAnswer } from '@/core/answer'
import type { Received } from '@/core/operations'
import { getResult } from '@/core/requests'
import type { UserProfile } from './people'

/** Of the password stays only whether there is one. */
function withoutPassword({ password, ...profile }: Received<UserProfile>) {
  return { ...profile, hasPassword: password !== undefined }
}

/** The signed-in user's own record. */
export const useProfile = () =>
  useAnswer(
    async () => {
      const reply = await getResult('api/app/user/get')
      return { data: reply?.data && withoutPassword(reply.data) }
    },
    { keptAs: 'profile' }
  )
