import { onScopeDispose, shallowReactive } from 'vue'
import type { Received } from '@/core/operations'
import { getResult, myRequest } from '@/core/requests'
import { chime } from '@/platform/player'
import type { ChatKey, ChatMessage } from '@/shared/chat/chat'
import { createMessages, type MessageBlock, type ShownMessage } from './messages'

const pageSize = 10
const shortestPause = 1000
const longestPause = 30_000

export interface Conversation {
  readonly blocks: readonly MessageBlock[]
  /** Whether there are older ones. */
  readonly status: 'waiting' | 'loading' | 'more' | 'noMore' | 'failed'
  loadOlder: () => Promise<void>
  add: (messages: readonly Received<ChatMessage>[]) => unknown
}

/** What is written between the user and a person or group: its history and, as long as the page is open, what comes. */
export function useConversation(chat: ChatKey): Conversation {
  const { blocks, addOlder, addNewer } = createMessages()
  const closed = new AbortController()
  onScopeDispose(() => closed.abort())

  const state: { -readonly [Field in keyof Conversation]: Conversation[Field] } = shallowReactive({
    blocks,
    status: 'waiting',
    loadOlder,
    add: addNewer
  })

  const ask = (page: { messageId?: string }, quiet = false) =>
    getResult('api/app/system/message/getMessage', { pageNumber: 1, pageSize, ...chat, ...page }, { quiet })

  async function loadOlder() {
    if (state.status === 'loading' || state.status === 'noMore') return
    state.status = 'loading'
    const reply = await ask({ messageId: blocks[0]?.messages[0]?.id })
    const older = reply?.data?.content ?? []
    addOlder(older)
    state.status = !reply ? 'failed' : older.length ? 'more' : 'noMore'
  }

  /** Marks these messages as read, or all. */
  const markRead = (messageId?: string[]) =>
    myRequest('GET', 'api/app/system/message/readMessage', { type: 'USER', ...chat, messageId }, { signal: closed.signal })

  const isNew = ({ isMine, status }: ShownMessage) => !isMine && status === 'UNREAD'

  /** Asks for what is new, which the back end holds back until there is something. */
  async function receive() {
    let pause = 0
    while (!closed.signal.aborted) {
      const asked = Date.now()
      const reply = await myRequest(
        'GET',
        'api/app/system/message/getMessage',
        { pageNumber: 1, pageSize, type: 'NEW', ...chat },
        { signal: closed.signal }
      )
      if (closed.signal.aborted) return
      const news = (!reply.error && reply.data?.content) || []
      const added = addNewer(news)
      if (added.some(({ isMine }) => !isMine)) chime()
      const unread = news.filter(isNew).map(({ id }) => id)
      const marked = !unread.length || !(await markRead(unread)).error

      const took = Date.now() - asked
      // What was held until the time was up is no failure. Nor may anything be asked for without end that comes at once.
      const failed = !marked || (reply.error && took < longestPause / 2)
      if (failed) pause = Math.min(Math.max(pause * 2, shortestPause), longestPause)
      else pause = news.length || took > shortestPause ? 0 : shortestPause
      if (pause) await new Promise((resolve) => setTimeout(resolve, pause))
    }
  }

  async function begin() {
    await Promise.all([loadOlder(), markRead()])
    // What was written between the two answers counts as read and doesn't come as new.
    const newest = await ask({}, true)
    addNewer(newest?.data?.content ?? [])
    await receive()
  }

  void begin()

  return state
}
