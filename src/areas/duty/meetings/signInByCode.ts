import { scanCode } from '@/components/scan/scanCode'
import { toast } from '@/core/feedback'
import { locateIfPossible } from '@/core/geocode'
import { postOnce, readAll } from '@/core/once'
import { getReply } from '@/core/requests'
import { userId } from '@/core/session'

/** What stands before the meeting's id in its code. */
const prefixLength = 8

/** Those who have signed in, expected or not */
const present = ['arrived', 'tempArrive'] as const

/** Signs in to the meeting whose code the user scans or types. The back end says in words what came of it. */
export async function signInByCode() {
  const code = await scanCode()
  if (!code) return
  const meetingId = code.slice(prefixLength)
  // Without a position, too, the back end decides.
  const here = await locateIfPossible()
  if (!here) return
  const reply = await postOnce(
    'api/app/meeting/meetingApi/meetingSignIn',
    { meetingId, ...here },
    {
      find: (options) =>
        readAll(present.map((type) => getReply('api/app/meeting/meetingApi/clickTypeViewUser', { meetingId, type }, options))),
      isDone: (groups) => groups.flat().some(({ id }) => id === userId.value)
    }
  )
  if (reply) toast(reply.msg || '签到成功')
}
