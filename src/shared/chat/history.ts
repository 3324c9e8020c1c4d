import type { Received } from '@/core/operations'
import { getReply, type RequestOptions } from '@/core/requests'
import type { ChatKey, ChatMessage } from './chat'

const firstPageSize = 10

/** The back end counts its ids up, which can have more digits than a number holds. */
export const isAfter = (id: string, other: string) => (id.length === other.length ? id > other : id.length > other.length)

/**
 * Takes the newest messages, and older ones until there is nothing between them and the one that is known. Answers the id
 * of the newest, which is empty where there is none; nothing when the way back was cut off.
 */
export async function goBackTo(
  known: string | undefined,
  chat: ChatKey,
  take: (messages: readonly Received<ChatMessage>[]) => void,
  options?: RequestOptions
): Promise<string | undefined> {
  let newest: string | undefined
  let before: string | undefined
  // Who was away for long catches up in a few steps.
  for (let pageSize = firstPageSize; ; pageSize *= 2) {
    const page = { pageNumber: 1, pageSize, messageId: before } as const
    const reply = await getReply('api/app/system/message/getMessage', { ...page, ...chat }, options)
    if (reply.error) return undefined
    const messages = reply.data?.content ?? []
    take(messages)
    newest ??= messages.at(-1)?.id ?? ''
    const oldest = messages[0]?.id
    if (!oldest || oldest === before || known === undefined || !isAfter(oldest, known)) return newest
    before = oldest
  }
}
