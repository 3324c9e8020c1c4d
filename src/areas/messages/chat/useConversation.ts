import { shallowReactive, watch } from 'vue'
import type { Received } from '@/core/operations'
import { askWhile } from '@/core/polling'
import { getResult, myRequest, type RequestOptions } from '@/core/requests'
import { useOnline } from '@/platform/network'
import { usePageShown } from '@/platform/pages'
import { chime } from '@/platform/player'
import type { ChatKey, ChatMessage } from '@/shared/chat/chat'
import { goBack } from '@/shared/chat/history'
import { tryNow } from '@/shared/chat/outbox'
import { createMessages, type ShownMessage } from './messages'

const pageSize = 10
const shortestPause = 1000
const longestPause = 10_000
/** Nobody looks, and the first message has been heard. */
const longestPauseUnseen = 120_000
/** Of the six connections that an iPhone has to the back end. */
const mostWaiting = 3

const askForNews = (chat: ChatKey) =>
  myRequest('GET', 'api/app/system/message/getMessage', { pageNumber: 1, pageSize, type: 'NEW', ...chat })

/**
 * The questions that wait for news, by conversation. They stand, whatever is asked beside them and whoever leaves: on phones
 * one that is called back keeps its connection all the same.
 */
const waiting = new Map<string, ReturnType<typeof askForNews>>()
watch(useOnline(), () => waiting.clear(), { flush: 'sync' })

/** Answers nothing where too many wait already. */
function waitForNews(chat: ChatKey) {
  const name = JSON.stringify(chat)
  if (!waiting.has(name) && waiting.size < mostWaiting) {
    const question = askForNews(chat).finally(() => waiting.get(name) === question && waiting.delete(name))
    waiting.set(name, question)
  }
  return waiting.get(name)
}

export interface Conversation {
  readonly messages: readonly ShownMessage[]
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
  const { messages, add, addPage, gap } = createMessages()
  const shown = usePageShown()
  const unread = new Set<string>()
  let isLoaded = false
  let isOpened = false
  let isLooking = false
  /** The back end has just said that nothing has come. */
  let isQuiet = false
  /** So many turns in a row have led to nothing. */
  let idleTurns = 0

  const state: { -readonly [Field in keyof Conversation]: Conversation[Field] } = shallowReactive({
    get messages() {
      return messages.value
    },
    status: 'loading',
    loadOlder,
    newest: () => (isLoaded ? (messages.value.at(-1)?.id ?? '') : undefined),
    show
  })

  const isUnread = ({ isMine, status }: Received<ChatMessage>) => !isMine && status === 'UNREAD'

  function note(messages: readonly Received<ChatMessage>[]) {
    for (const message of messages) {
      if (isUnread(message)) unread.add(message.id)
      else unread.delete(message.id)
    }
  }

  /** Where somebody writes, more may follow soon. */
  function announce(news: readonly Received<ChatMessage>[]) {
    if (news.length) idleTurns = 0
    if (isLoaded && news.some(isUnread)) chime()
  }

  /** Fetches whatever isn't here yet. */
  async function look(options: RequestOptions): Promise<boolean> {
    isLooking = true
    const failure = await goBack(
      chat,
      (page, before) => {
        note(page)
        announce(addPage(page, before))
        return gap()
      },
      { ...options, quiet: isLoaded || idleTurns > 0 }
    )
    if (options.signal?.aborted) return false
    isLooking = false
    if (failure) {
      if (!isLoaded) state.status = 'failed'
      return false
    }
    tryNow()
    if (!isLoaded || state.status === 'failed') state.status = messages.value.length ? 'more' : 'noMore'
    isLoaded = true
    return true
  }

  /** Marks these messages as read, or all. */
  async function markRead(options: RequestOptions, messageId?: string[]): Promise<boolean> {
    const about = { type: 'USER', ...chat, messageId } as const
    const { error } = await myRequest('GET', 'api/app/system/message/readMessage', about, options)
    if (error) return false
    for (const id of messageId ?? [...unread]) unread.delete(id)
    return true
  }

  /** Waits for what is new, which the back end tells as soon as there is something. Answers whether it was worth it. */
  async function hear({ signal }: RequestOptions): Promise<boolean> {
    isQuiet = false
    const asked = Date.now()
    const reply = await waitForNews(chat)
    if (!reply || signal?.aborted) return false
    const messages = (!reply.error && reply.data?.content) || []
    isQuiet = !reply.error && !messages.length
    note(messages)
    // Where the user's own stand that aren't here yet, only a page tells.
    const news = add(messages.filter(isUnread))
    announce(news)
    return news.length > 0 || Date.now() - asked > shortestPause
  }

  /** Brings the conversation up to date, marks what has been seen, and waits for more. Answers whether that led to something. */
  async function follow(options: RequestOptions): Promise<boolean> {
    if ((shown.value || !isQuiet) && !(await look(options))) return false
    if (shown.value && !isOpened) {
      isOpened = await markRead(options)
      // What was written until then counts as read, too, and never comes as new: it has to be looked for.
      return isOpened
    }
    // Nobody has read what arrives while the page is out of sight. Until it is marked, it would come again at once.
    if (unread.size && !(shown.value && (await markRead(options, [...unread])))) return false
    return hear(options)
  }

  const askNow = askWhile(
    () => true,
    async ({ signal }) => {
      // Each question gets the usual time: what is slow here may be quick elsewhere.
      const isWorthIt = await follow({ signal })
      if (signal?.aborted) return 0
      idleTurns = isWorthIt ? 0 : idleTurns + 1
      const longest = shown.value ? longestPause : longestPauseUnseen
      return isWorthIt ? 0 : Math.min(shortestPause * 2 ** (idleTurns - 1), longest)
    }
  )
  watch(shown, (now) => now && askNow())

  async function loadOlder() {
    if (state.status === 'loading' || state.status === 'noMore') return
    state.status = 'loading'
    if (!isLoaded) return askNow()
    const before = messages.value[0]?.id
    const question = { pageNumber: 1, pageSize, messageId: before, ...chat } as const
    const reply = await getResult('api/app/system/message/getMessage', question)
    const page = reply?.data?.content ?? []
    note(page)
    if (!reply) state.status = 'failed'
    else state.status = addPage(page, before).length ? 'more' : 'noMore'
  }

  function show(message?: Received<ChatMessage>) {
    if (message) add([message])
    // The connection is there. An answer that is on its way tells as much.
    if (!isLooking) askNow()
  }

  return state
}
