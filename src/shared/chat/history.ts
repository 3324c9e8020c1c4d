import type { Received } from '@/core/operations'
import { getReply, type FailedReply, type RequestOptions } from '@/core/requests'
import type { ChatKey, ChatMessage } from './chat'

/** Takes in a page, which ends before this message or else with the newest. Answers before which one to go on. */
type Take = (page: readonly Received<ChatMessage>[], before?: string) => string | undefined

/** Goes through a conversation from its end, as far back as wanted. Answers what has stopped it, if anything has. */
export async function goBack(chat: ChatKey, take: Take, options?: RequestOptions): Promise<FailedReply | undefined> {
  let before: string | undefined
  while (true) {
    const page = { pageNumber: 1, pageSize: 10, messageId: before, ...chat } as const
    const reply = await getReply('api/app/system/message/getMessage', page, options)
    if (reply.error) return reply
    const next = take(reply.data?.content ?? [], before)
    if (!next || next === before) return undefined
    before = next
  }
}
