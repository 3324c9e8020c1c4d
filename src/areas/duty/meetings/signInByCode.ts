import { scanCode } from '@/components/scan/scanCode'
import { masked, toast } from '@/core/feedback'
import { locateWithAddress } from '@/core/geocode'
import { postResult } from '@/core/requests'

/** What stands before the meeting's id in its code. */
const prefixLength = 8

async function signIn(code: string) {
  const here = await locateWithAddress()
  return here && postResult('api/app/meeting/meetingApi/meetingSignIn', { meetingId: code.slice(prefixLength), ...here })
}

/** Signs in to the meeting whose code the user scans or types. The back end says in words what came of it. */
export async function signInByCode() {
  const code = await scanCode()
  const reply = code && (await masked(signIn(code)))
  if (reply && reply.msg) toast(reply.msg)
}
