import { usePagedList } from '@/components/usePagedList'
import { getResult } from '@/core/requests'

/** What people did about an event, newest first. They carry no id, so each is known by how many came before it. */
export function useResponses(eventId: () => string) {
  return usePagedList(async (page) => {
    const reply = await getResult(
      'api/app/securityManagement/scenicSpotSecurityEventApi/securityResponseList',
      { ...page, scenicSpotSecurityEventId: eventId() },
      { quiet: true }
    )
    const { content = [], totalElements = 0 } = reply?.data ?? {}
    const first = totalElements - (page.pageNumber - 1) * page.pageSize
    return reply && { data: { totalElements, content: content.map((row, index) => ({ ...row, id: first - index })) } }
  })
}
