import { shallowRef } from 'vue'
import { readDate } from '@/core/dates'
import type { Received } from '@/core/operations'
import type { ChatMessage } from '@/shared/chat/chat'

export interface ShownMessage extends Received<ChatMessage> {
  /** The time stands above it. */
  showTime?: boolean
}

const longestGap = 300_000

const timeOf = ({ createTime = '' }: ShownMessage) => readDate(createTime).getTime()

/** The messages of a conversation, each of them once, in the order of the pages on which the back end lists them. */
export function createMessages() {
  const messages = shallowRef<readonly ShownMessage[]>([])
  const known = new Map<string, ShownMessage>()
  /** What has been on a page, oldest first. The beginning of the conversation is a message without an id. */
  let listed: readonly string[] = []
  /** Of these nobody knows yet what stands before them. */
  const firsts = new Set<string>()
  /** What has come by itself, and is yet to be found on a page */
  let latest: readonly string[] = []

  /** Answers those that are new, or were read meanwhile. */
  function keep(messages: readonly Received<ChatMessage>[]) {
    const news = messages.filter(({ id, status }) => !known.has(id) || known.get(id)!.status !== status)
    for (const message of news) known.set(message.id, { ...known.get(message.id), ...message })
    return news
  }

  /** Takes in a page, which ends before a known message or else with the newest. Answers what is other than before. */
  function addPage(messages: readonly Received<ChatMessage>[], before?: string) {
    const news = keep(messages)
    const ids = messages.length ? messages.map(({ id }) => id) : ['']
    const page = before ? [...ids, before] : ids
    const isOnPage = (id: string) => page.includes(id)
    const [first, ...others] = page
    if (first && !listed.includes(first)) firsts.add(first)
    for (const id of others) firsts.delete(id)
    const start = listed.findIndex(isOnPage)
    const end = listed.findLastIndex(isOnPage) + 1
    listed = start < 0 ? [...listed, ...page] : listed.toSpliced(start, end - start, ...page)
    latest = latest.filter((id) => !isOnPage(id))
    draw()
    return news
  }

  /** Takes in what has come by itself. Until it is on a page, its time says where it belongs. */
  function add(messages: readonly Received<ChatMessage>[]) {
    const added = messages.filter(({ id }) => !known.has(id))
    const news = keep(messages)
    latest = [...latest, ...added.map(({ id }) => id)].toSorted(
      (one, other) => timeOf(known.get(one)!) - timeOf(known.get(other)!)
    )
    draw()
    return news
  }

  /** The newest message before which some are missing that stand between others. */
  function gap(): string | undefined {
    const first = listed.findLast((id) => firsts.has(id))
    return first === listed[0] ? undefined : first
  }

  function draw() {
    const all = [...listed, ...latest].flatMap((id) => known.get(id) ?? [])
    // Whoever has read one of the user's has read those before it, which are on pages that nobody asks for again.
    const lastRead = all.findLastIndex(({ isMine, status }) => isMine && status === 'READ')
    for (const [index, message] of all.entries()) {
      message.showTime ??= !index || timeOf(message) - timeOf(all[index - 1]!) > longestGap
      if (message.isMine && index < lastRead) message.status = 'READ'
    }
    messages.value = all
  }

  return { messages, add, addPage, gap }
}
