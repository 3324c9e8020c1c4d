import { useAnswer } from '@/core/answer'
import type { Received } from '@/core/operations'
import { getReply } from '@/core/requests'
import type { UserProfile } from './people'

/** Of the password stays only whether there is one. */
function withoutPassword({ password, ...profile }: Received<UserProfile>) {
  return { ...profile, hasPassword: password !== undefined }
}

/** The signed-in user's own record. */
export const useProfile = () =>
  useAnswer(
    async () => {
      const reply = await getReply('api/app/user/get')
      return reply.error ? reply : { data: reply.data && withoutPassword(reply.data) }
    },
    { keptAs: 'profile' }
  )
