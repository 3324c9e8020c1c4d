import { shallowReactive, watch } from 'vue'
import type { Received } from '@/core/operations'
import { askWhile } from '@/core/polling'
import { getResult, myRequest, type RequestOptions } from '@/core/requests'
import { usePageShown } from '@/platform/pages'
import { chime } from '@/platform/player'
import type { ChatKey, ChatMessage } from '@/shared/chat/chat'
import { goBackTo, isAfter } from '@/shared/chat/history'
import { tryNow } from '@/shared/chat/outbox'
import { createMessages, type MessageBlock } from './messages'

const pageSize = 10
const shortestPause = 1000
const longestPause = 10_000

export interface Conversation {
  readonly blocks: readonly MessageBlock[]
  /** Whether there are older ones. */
  readonly status: 'loading' | 'more' | 'noMore' | 'failed'
  loadOlder: () => Promise<void>
  /** The newest message, as soon as that is known. */
  newest: () => string | undefined
  /** A message of the user's own got there. */
  show: (message?: Received<ChatMessage>) => void
}

/** What is written between the user and a person or group: its history and, as long as the page is open, what comes. */
export function useConversation(chat: ChatKey): Conversation {
  const { blocks, merge } = createMessages()
  const shown = usePageShown()
  /** Up to this message nothing is missing. */
  let known: string | undefined
  const unread = new Set<string>()
  let isOpened = false
  let isLooking = false
  let failures = 0

  const state: { -readonly [Field in keyof Conversation]: Conversation[Field] } = shallowReactive({
    blocks,
    status: 'loading',
    loadOlder,
    newest: () => (known === undefined ? undefined : (blocks.at(-1)?.messages.at(-1)?.id ?? '')),
    show
  })

  /** Takes in what isn't older than the first. Answers whether anything is other than before. */
  function take(messages: readonly Received<ChatMessage>[], first = ''): boolean {
    for (const { id, isMine, status } of messages) {
      if (!isMine && status === 'UNREAD') unread.add(id)
      else unread.delete(id)
    }
    const { added, changed } = merge(messages.filter(({ id }) => !isAfter(first, id)))
    if (added.some(({ id, isMine }) => !isMine && known !== undefined && isAfter(id, known))) chime()
    return changed
  }

  /** Fetches whatever isn't here yet. */
  async function look({ signal, timeout = 0 }: RequestOptions): Promise<boolean> {
    isLooking = true
    const options = { signal, timeout: timeout * (failures + 1), quiet: known !== undefined || failures > 0 }
    const newest = await goBackTo(known ?? blocks[0]?.messages[0]?.id, chat, (page) => take(page), options)
    if (signal?.aborted) return false
    isLooking = false
    if (newest === undefined) {
      failures += 1
      if (known === undefined) state.status = 'failed'
      return false
    }
    if (failures) tryNow()
    failures = 0
    if (known === undefined || state.status === 'failed') state.status = blocks.length ? 'more' : 'noMore'
    known = newest
    return true
  }

  /** Marks these messages as read, or all. */
  async function markRead({ signal, timeout }: RequestOptions, messageId?: string[]): Promise<boolean> {
    const about = { type: 'USER', ...chat, messageId } as const
    const { error } = await myRequest('GET', 'api/app/system/message/readMessage', about, { signal, timeout })
    if (error) return false
    for (const id of messageId ?? [...unread]) unread.delete(id)
    return true
  }

  /** Asks for what is new, which the back end holds back until there is something. Answers whether there was. */
  async function hear({ signal }: RequestOptions): Promise<boolean> {
    const question = { pageNumber: 1, pageSize, type: 'NEW', ...chat } as const
    const reply = await myRequest('GET', 'api/app/system/message/getMessage', question, { signal })
    const news = (!reply.error && reply.data?.content) || []
    // Older ones come when the user goes back to them.
    return take(news, blocks[0]?.messages[0]?.id)
  }

  /** Brings the conversation up to date, then marks and receives what comes. Answers the pause before it does so again. */
  async function follow(options: RequestOptions): Promise<number> {
    if (!(await look(options))) return Math.min(shortestPause * failures, longestPause)
    if (shown.value && !isOpened) {
      isOpened = await markRead(options)
      // What was written until then counts as read, too, and never comes as new: it has to be looked for.
      return isOpened ? 0 : shortestPause
    }
    for (;;) {
      // Nobody has read what arrives while the page is out of sight. Until it is marked, it would come again at once.
      if (unread.size && !shown.value) return longestPause
      if (unread.size && !(await markRead(options, [...unread]))) return shortestPause
      const asked = Date.now()
      if (!(await hear(options))) return Date.now() - asked > shortestPause ? 0 : shortestPause
    }
  }

  const askNow = askWhile(() => true, follow)
  watch(shown, (now) => now && askNow())

  async function loadOlder() {
    if (state.status === 'loading' || state.status === 'noMore') return
    state.status = 'loading'
    if (known === undefined) return askNow()
    const before = { pageNumber: 1, pageSize, messageId: blocks[0]?.messages[0]?.id, ...chat } as const
    const reply = await getResult('api/app/system/message/getMessage', before)
    const hasMore = take(reply?.data?.content ?? [])
    state.status = !reply ? 'failed' : hasMore ? 'more' : 'noMore'
  }

  function show(message?: Received<ChatMessage>) {
    if (message) take([message])
    // The connection is there. An answer that is on its way tells as much.
    if (!isLooking) askNow()
  }

  return state
}
