import { scanCode } from '@/components/scan/scanCode'
import { toast } from '@/core/feedback'
import { locateWithAddress } from '@/core/geocode'
import { getReply, type FailedReply, type RequestOptions } from '@/core/requests'
import { postOnce } from '@/core/sending'
import { userId } from '@/core/session'

/** What stands before the meeting's id in its code. */
const prefixLength = 8

/** Who has signed in, expected or not. */
async function findPresent(meetingId: string, options: RequestOptions) {
  const groups = (['arrived', 'tempArrive'] as const).map((type) =>
    getReply('api/app/meeting/meetingApi/clickTypeViewUser', { meetingId, type }, options)
  )
  const replies = await Promise.all(groups)
  const failed = replies.find((reply): reply is FailedReply => reply.error === true)
  return failed ?? { data: replies.flatMap((reply) => (reply.error ? [] : (reply.data ?? []))) }
}

/** Signs in to the meeting whose code the user scans or types. The back end says in words what came of it. */
export async function signInByCode() {
  const code = await scanCode()
  if (!code) return
  const meetingId = code.slice(prefixLength)
  // Without a position, too, the back end decides.
  const here = await locateWithAddress(false)
  const reply = await postOnce('api/app/meeting/meetingApi/meetingSignIn', { meetingId, ...here }, {
    find: (options) => findPresent(meetingId, options),
    isDone: (present) => present.some(({ id }) => id === userId.value)
  })
  if (reply) toast(reply.msg || '签到成功')
}
