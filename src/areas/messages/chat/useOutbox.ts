import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { dropFile, keepFile, sendFiles, sentAddress, uploadOf } from '@/core/keptFiles'
import type { Received } from '@/core/operations'
import { postResult } from '@/core/requests'
import { personalStoredRef, userId } from '@/core/session'
import type { ChatKey, ChatMessage, ChatMessageType } from '@/shared/chat/chat'

/** A message on its way, or one that hasn't got there. */
export interface Unsent {
  readonly id: string
  readonly chat: ChatKey
  readonly messageType: ChatMessageType
  /** The text, or the address of the file on the phone. */
  readonly content: string
  /** Of a recording, in seconds. */
  readonly duration?: number
  /** The back end has been asked to take it, and may have done so. */
  readonly posted?: boolean
}

/** They outlive their page, and the app as well. */
const unsent = personalStoredRef<readonly Unsent[]>('unsentMessages', [])
const underWay = shallowReactive(new Set<string>())
/** What got there last, for the page that shows its conversation now. */
const arrived = shallowRef<{ chat: ChatKey; message: Received<ChatMessage> }>()

const nameOf = ({ userId, groupId }: ChatKey) => `chat.${userId ?? ''}.${groupId ?? ''}`

function remove({ id, content }: Unsent) {
  unsent.value = unsent.value.filter((message) => message.id !== id)
  dropFile(content)
}

const lastPosts = new Map<string, Promise<unknown>>()

/** Lets the messages of a conversation arrive in their order, whatever holds up another. */
function inTurn<Result>(chat: string, task: () => Promise<Result>): Promise<Result> {
  const done = (lastPosts.get(chat) ?? Promise.resolve()).then(task)
  lastPosts.set(
    chat,
    done.catch(() => {})
  )
  return done
}

async function post({ id, chat, messageType: type, content }: Unsent, sender: string | undefined) {
  const sendable = type === 'TEXT' ? content : sentAddress(content)
  // Nobody speaks for whoever was signed in before.
  if (!sendable || userId.value !== sender) return undefined
  unsent.value = unsent.value.map((message) => (message.id === id ? { ...message, posted: true } : message))
  return postResult('api/app/system/message/sendMessage', { content: sendable, type, ...chat })
}

async function send(message: Unsent) {
  const { id, chat, messageType, content } = message
  if (underWay.has(id)) return
  underWay.add(id)
  const sender = userId.value
  const uploaded = sendFiles(messageType === 'TEXT' ? [] : [content])
  const sent = await inTurn(nameOf(chat), () => uploaded.then(() => post(message, sender)))
  underWay.delete(id)
  if (!sent?.data) return
  remove(message)
  arrived.value = { chat, message: { ...sent.data, isMine: true } }
}

/** The user's own messages to a person or group until they have got there. */
export function useOutbox(chat: ChatKey, show: (message: Received<ChatMessage>) => void) {
  const name = nameOf(chat)
  const messages = computed(() => unsent.value.filter((message) => nameOf(message.chat) === name))
  watch(arrived, (last) => last && nameOf(last.chat) === name && show(last.message), { flush: 'sync' })

  function put(messageType: ChatMessageType, content: string, duration?: number) {
    const message: Unsent = { id: crypto.randomUUID(), chat, messageType, content, duration }
    unsent.value = [...unsent.value, message]
    void send(message)
  }

  // What the phone has cut off by closing the app goes on.
  for (const message of messages.value) if (!message.posted) void send(message)

  return {
    messages,
    /** What share of its file is uploaded. Nothing once it has failed. */
    shareOf: ({ id, content }: Unsent) => (underWay.has(id) ? (uploadOf(content)?.share ?? 0) : undefined),
    sendText: (text: string) => put('TEXT', text),
    sendFile: async (type: ChatMessageType, file: File, duration?: number) => put(type, await keepFile(file, name), duration),
    sendAgain: send,
    remove
  }
}

export type Outbox = ReturnType<typeof useOutbox>
