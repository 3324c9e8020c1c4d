import { scanCode } from '@/components/scan/scanCode'
import { masked, toast } from '@/core/feedback'
import { geocode } from '@/core/geocode'
import { locate } from '@/core/location'
import { postResult } from '@/core/requests'

/** What stands before the meeting's id in its code. */
const prefixLength = 8

async function signIn(code: string) {
  const position = await locate()
  const address = position && (await geocode(position))
  if (!position || address === undefined) return undefined
  const { longitude, latitude } = position
  const here = { meetingId: code.slice(prefixLength), longitude, latitude, address }
  return postResult('api/app/meeting/meetingApi/meetingSignIn', here)
}

/** Signs in to the meeting whose code the user scans or types. The back end says in words what came of it. */
export async function signInByCode() {
  const code = await scanCode()
  const reply = code && (await masked(signIn(code)))
  if (reply && reply.msg) toast(reply.msg)
}
