import { shallowReactive } from 'vue'
import { readDate } from '@/core/dates'
import type { Received } from '@/core/operations'
import type { ChatMessage } from '@/shared/chat/chat'
import { isAfter } from '@/shared/chat/history'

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

/** The messages of a conversation in the order of the back end, whatever order they come in, each of them once. */
export function createMessages() {
  const blocks = shallowReactive<MessageBlock[]>([])
  let nextId = 1

  const createBlock = (...messages: ShownMessage[]): MessageBlock => shallowReactive({ id: nextId++, messages })

  /** Answers whether that changes anything. */
  function put(message: Received<ChatMessage>): 'added' | 'changed' | undefined {
    const isUpTo = ({ id }: ShownMessage) => !isAfter(id, message.id)
    const place = blocks.findLastIndex(({ messages }) => isUpTo(messages[0]!))
    const block = blocks[place]
    if (!block) {
      blocks.unshift(createBlock({ ...message, showTime: true }))
      return 'added'
    }
    const { messages } = block
    const index = messages.findLastIndex(isUpTo)
    const previous = messages[index]!
    if (previous.id === message.id) {
      // It may have been read meanwhile.
      if (previous.status === message.status) return undefined
      block.messages = messages.with(index, { ...previous, ...message })
      return 'changed'
    }
    const added = { ...message, showTime: timeOf(message) - timeOf(previous) > longestGap }
    const [before, behind] = [messages.slice(0, index + 1), messages.slice(index + 1)]
    if (messages.length < blockSize) {
      block.messages = [...before, added, ...behind]
    } else {
      if (behind.length) block.messages = before
      blocks.splice(place + 1, 0, createBlock(added, ...behind))
    }
    return 'added'
  }

  /** Answers those that weren't known, and whether any were read since they were. */
  function merge(messages: readonly Received<ChatMessage>[]) {
    const outcomes = messages.map(put)
    return {
      added: messages.filter((_, index) => outcomes[index] === 'added'),
      changed: outcomes.some((outcome) => outcome !== undefined)
    }
  }

  return { blocks, merge }
}
