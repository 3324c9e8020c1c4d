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

/** Puts the time above the first and above each that follows a longer silence. */
function withTimes(messages: readonly Received<ChatMessage>[], before?: ShownMessage): ShownMessage[] {
  return messages.map((message, index) => {
    const previous = messages[index - 1] ?? before
    return { ...message, showTime: !previous || timeOf(message) - timeOf(previous) > longestGap }
  })
}

/** The messages of a conversation, oldest first, each of them once. */
export function createMessages() {
  const blocks = shallowReactive<MessageBlock[]>([])
  const blockOf = new Map<string, MessageBlock>()
  let nextId = 1

  function createBlock(messages: readonly ShownMessage[]): MessageBlock {
    const block = shallowReactive({ id: nextId++, messages })
    for (const { id } of messages) blockOf.set(id, block)
    return block
  }

  const blocksOf = (messages: readonly ShownMessage[]) =>
    Array.from({ length: Math.ceil(messages.length / blockSize) }, (_, index) =>
      createBlock(messages.slice(index * blockSize, (index + 1) * blockSize))
    )

  const unknown = (messages: readonly Received<ChatMessage>[]) => messages.filter(({ id }) => !blockOf.has(id))

  /** One that is known may have been read meanwhile. */
  function update(message: Received<ChatMessage>) {
    const block = blockOf.get(message.id)!
    block.messages = block.messages.map((known) => (known.id === message.id ? { ...known, ...message } : known))
  }

  /** Puts older ones in front. */
  function addOlder(messages: readonly Received<ChatMessage>[]) {
    blocks.unshift(...blocksOf(withTimes(unknown(messages))))
  }

  /** Adds what is new, and answers it. */
  function addNewer(messages: readonly Received<ChatMessage>[]): ShownMessage[] {
    messages.filter(({ id }) => blockOf.has(id)).forEach(update)
    const last = blocks.at(-1)
    const added = withTimes(unknown(messages), last?.messages.at(-1))
    const room = last ? Math.max(blockSize - last.messages.length, 0) : 0
    if (last && room && added.length) {
      last.messages = [...last.messages, ...added.slice(0, room)]
      for (const { id } of added.slice(0, room)) blockOf.set(id, last)
    }
    blocks.push(...blocksOf(added.slice(room)))
    return added
  }

  return { blocks, addOlder, addNewer }
}
