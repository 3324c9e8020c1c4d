import { shallowReactive } from 'vue'
import { readDate } from '@/core/dates'
import type { Received } from '@/core/operations'
import type { ChatMessage } from '@/shared/chat/chat'

export interface ShownMessage extends Received<ChatMessage> {
  /** The time stands above it. */
  showTime?: boolean
}

/** Messages that are drawn together, so that one more doesn't make all others be looked at. */
export interface MessageBlock {
  readonly id: number
  messages: readonly ShownMessage[]
}

const blockSize = 10
const longestGap = 300_000

const timeOf = ({ createTime = '' }: ShownMessage) => readDate(createTime).getTime()

/** The messages of a conversation, each of them once, in the order of the pages on which the back end lists them. */
export function createMessages() {
  const blocks = shallowReactive<MessageBlock[]>([])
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

  /** Counts the blocks from the message that was there first, so that what comes before or behind moves no other. */
  function draw() {
    const all = [...listed, ...latest].flatMap((id) => known.get(id) ?? [])
    for (const [index, message] of all.entries()) {
      message.showTime ??= !index || timeOf(message) - timeOf(all[index - 1]!) > longestGap
    }
    const [anchor] = known.keys()
    const middle = Math.max(
      all.findIndex(({ id }) => id === anchor),
      0
    )
    const before = Math.ceil(middle / blockSize)
    const next = Array.from({ length: before + Math.ceil((all.length - middle) / blockSize) }, (_, index) => {
      const id = index - before
      const start = middle + id * blockSize
      const messages = all.slice(Math.max(start, 0), start + blockSize)
      const block = blocks.find((block) => block.id === id) ?? shallowReactive({ id, messages })
      if (messages.length !== block.messages.length || messages.some((message, place) => message !== block.messages[place])) {
        block.messages = messages
      }
      return block
    })
    blocks.splice(0, blocks.length, ...next)
  }

  return { blocks, isKnown: (id: string) => known.has(id), add, addPage, gap }
}
