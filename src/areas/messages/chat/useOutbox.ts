import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { keepPicture } from '@/components/media/media'
import type { Received } from '@/core/operations'
import { postResult } from '@/core/requests'
import { personalStoredRef, userId } from '@/core/session'
import { uploadFiles } from '@/core/upload'
import type { ChatKey, ChatMessage, ChatMessageType } from '@/shared/chat/chat'

/** A message on its way, or one that hasn't got there. */
export interface Unsent {
  readonly id: string
  readonly chat: ChatKey
  readonly messageType: ChatMessageType
  /** Empty until its file has been uploaded. */
  readonly content: string
  /** Of a recording, in seconds. */
  readonly duration?: number
}

/** They outlive their page, and the app as well, except for files that weren't uploaded. */
const unsent = personalStoredRef<readonly Unsent[]>('unsentMessages', [])
const files = new Map<string, { file: File; picture: string }>()
/** What share of each is uploaded. */
const underWay = shallowReactive(new Map<string, number>())
/** What got there last, for the page that shows its conversation now. */
const arrived = shallowRef<{ chat: ChatKey; message: Received<ChatMessage> }>()

const isSame = (one: ChatKey, other: ChatKey) => one.userId === other.userId && one.groupId === other.groupId
const canBeSent = ({ id, content }: Unsent) => content !== '' || files.has(id)

function remove(id: string) {
  unsent.value = unsent.value.filter((message) => message.id !== id)
  files.delete(id)
}

/** Runs what it is given one after the other, so that all arrives in its order. */
function createQueue() {
  let last: Promise<unknown> = Promise.resolve()
  return <Result>(task: () => Promise<Result>) => {
    const done = last.then(task)
    last = done.catch(() => {})
    return done
  }
}

const uploads = createQueue()
const posts = createQueue()

async function upload({ id, messageType }: Unsent): Promise<string | undefined> {
  const { file, picture } = files.get(id)!
  const [url] = await uploadFiles([{ file, onProgress: (share) => underWay.set(id, share) }])
  if (url && messageType === 'IMAGE') keepPicture(url, picture)
  return url
}

async function send(message: Unsent) {
  const { id, chat, messageType: type } = message
  if (underWay.has(id)) return
  underWay.set(id, 0)
  const sender = userId.value
  const content = message.content || (await uploads(() => upload(message)))
  if (content) unsent.value = unsent.value.map((other) => (other.id === id ? { ...other, content } : other))
  const sent =
    content &&
    (await posts(async () => {
      // Nobody speaks for whoever was signed in before.
      if (userId.value !== sender) return undefined
      return postResult('api/app/system/message/sendMessage', { content, type, ...chat })
    }))
  underWay.delete(id)
  if (!sent || !sent.data) return
  remove(id)
  arrived.value = { chat, message: { ...sent.data, isMine: true } }
}

/** The user's own messages to a person or group until they have got there. */
export function useOutbox(chat: ChatKey, show: (message: Received<ChatMessage>) => void) {
  watch(arrived, (last) => last && isSame(last.chat, chat) && show(last.message), { flush: 'sync' })

  function put(messageType: ChatMessageType, content: string, file?: File, duration?: number) {
    const message: Unsent = { id: crypto.randomUUID(), chat, messageType, content, duration }
    if (file) files.set(message.id, { file, picture: URL.createObjectURL(file) })
    unsent.value = [...unsent.value.filter(canBeSent), message]
    void send(message)
  }

  return {
    messages: computed(() => unsent.value.filter((message) => isSame(message.chat, chat) && canBeSent(message))),
    pictureOf: ({ id }: Unsent) => files.get(id)?.picture,
    /** Nothing once it has failed. */
    shareOf: ({ id }: Unsent) => underWay.get(id),
    sendText: (text: string) => put('TEXT', text),
    sendFile: (type: ChatMessageType, file: File, duration?: number) => put(type, '', file, duration),
    sendAgain: send,
    remove: ({ id }: Unsent) => remove(id)
  }
}

export type Outbox = ReturnType<typeof useOutbox>
