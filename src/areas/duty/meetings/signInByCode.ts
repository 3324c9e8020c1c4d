import { scanCode } from '@/components/scan/scanCode'
import { masked, toast } from '@/core/feedback'
import { locateWithAddress } from '@/core/geocode'
import { getResult, postResult } from '@/core/requests'
import { userId } from '@/core/session'

/** What stands before the meeting's id in its code. */
const prefixLength = 8

async function signIn(meetingId: string) {
  async function lookUp() {
    const groups = (['arrived', 'tempArrive'] as const).map((type) =>
      getResult('api/app/meeting/meetingApi/clickTypeViewUser', { meetingId, type }, { quiet: true })
    )
    const present = (await Promise.all(groups)).flatMap((reply) => reply?.data ?? [])
    return present.some(({ id }) => id === userId.value) ? { msg: '签到成功' } : undefined
  }
  // Without a position, too, the back end decides.
  const here = await locateWithAddress(false)
  return postResult('api/app/meeting/meetingApi/meetingSignIn', { meetingId, ...here }, { lookUp })
}

/** Signs in to the meeting whose code the user scans or types. The back end says in words what came of it. */
export async function signInByCode() {
  const code = await scanCode()
  const reply = code && (await masked(signIn(code.slice(prefixLength))))
  if (reply && reply.msg) toast(reply.msg)
}
