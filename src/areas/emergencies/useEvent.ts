import { usePagedList } from '@/components/usePagedList'
import { useAnswer } from '@/core/answer'
import { usePolling } from '@/core/polling'
import { getResult, type ReplyEnvelope, type RequestOptions } from '@/core/requests'
import type { SecurityEvent } from '@/shared/emergencies/events'

type Ask = (options: RequestOptions) => Promise<ReplyEnvelope<SecurityEvent | null>>

/** An emergency and what people do about it, newest first. Everybody sees what the others do. */
export function useEvent(ask: Ask) {
  let options: RequestOptions = {}
  const found = useAnswer(async () => {
    const reply = await ask(options)
    return reply.error ? reply : { data: { event: reply.data } }
  })
  const eventId = () => found.answer?.event?.id ?? ''

  /** They carry no id, so each is known by how many came before it. */
  const responses = usePagedList(
    async (page, before) => {
      const reply = await getResult(
        'api/app/securityManagement/scenicSpotSecurityEventApi/securityResponseList',
        { ...page, scenicSpotSecurityEventId: eventId() },
        { ...options, quiet: true }
      )
      const first = (reply?.data?.totalElements ?? 0) - before
      const content = reply?.data?.content?.map((row, index) => ({ ...row, id: first - index }))
      return reply && { data: { ...reply.data, content } }
    },
    { follows: [eventId] }
  )

  async function refresh() {
    const [reply] = await Promise.all([found.refresh(), responses.refresh()])
    return reply
  }

  usePolling(async ({ repeated }) => {
    // What isn't there isn't asked for again and again.
    if (!found.answer) return undefined
    options = { repeated }
    return refresh()
  }, 3000)

  return { found, responses, refresh }
}
