import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { until } from '@vueuse/core'
import { dayText, timeText } from '@/core/dates'
import { dropFile, keepFile, resumeUploads, sendFiles, sentAddress, uploadOf } from '@/core/keptFiles'
import { leavesByItself } from '@/core/onTheWay'
import type { Received } from '@/core/operations'
import { spread } from '@/core/polling'
import { myRequest, type FailedReply, type Good, type Reply } from '@/core/requests'
import { createSending, done, nobody, shownBy, type Doubt, type Found } from '@/core/sending'
import { personalStoredRef, token } from '@/core/session'
import { useOnline } from '@/platform/network'
import { inForeground } from '@/platform/pages'
import { inOneWindow } from '@/platform/storage'
import type { ChatKey, ChatMessage, ChatMessageType } from './chat'
import { goBack } from './history'

/** A message on its way, or one that was refused. */
export interface Unsent {
  readonly id: string
  readonly chat: ChatKey
  readonly messageType: ChatMessageType
  /** The text, or the address of the file on the phone. */
  readonly content: string
  /** Of a recording, in seconds. */
  readonly duration?: number
  readonly writtenAt: number
  /** The last message of the conversation that is known to be another. Empty where there was none. */
  readonly after?: string
  /** It was sent, and nobody knows whether it has arrived. */
  readonly doubt?: Doubt
  /** Why it wasn't taken, in words. It waits for the user then. */
  readonly failure?: string
}

const sendMessage = 'api/app/system/message/sendMessage'

/** In milliseconds. What hangs for longer is looked for, and given up after twice that. */
const longestAnswer = 10_000
/** So long a message waits for the files before it, dead spots aside. What is urgent doesn't stand behind a large video. */
const patience = 15_000
/** So often it is asked meanwhile whether this is a dead spot. Phones tell of them late, or not at all. */
const betweenLooks = 5000
const longestPause = 5000
/** What was written longer ago says something else by now. The user decides whether it is still to go. */
const longestAge = 12 * 3_600_000
/** After so many faults of the back end over a message it lets the others pass, and is tried later. */
const mostFaults = 2
const longestPauseAfterFaults = 300_000

/** They outlive their page, and the app as well. */
const unsent = personalStoredRef<readonly Unsent[]>('unsentMessages', [])
/** What the user has begun to write, by conversation */
const begun = personalStoredRef<Readonly<Record<string, string | undefined>>>('begunMessages', {})
/** The conversations whose last try broke off */
const heldUp = shallowReactive(new Set<string>())
/** How often the back end had a fault when it was to take a message */
const faults = shallowReactive(new Map<string, number>())
/** What got there last, for the page that shows its conversation now. */
const arrived = shallowRef<{ chat: string; message?: Received<ChatMessage> }>()
/** How long others have waited for a file, by its address on the phone */
const waited = new Map<string, number>()
const online = useOnline()
/** How often somebody has asked for another try */
const calls = shallowRef(0)

/** For when there is reason to believe that the connection is back. */
export function tryNow() {
  calls.value += 1
}

const nameOf = ({ userId, groupId }: ChatKey) => `chat.${userId ?? ''}.${groupId ?? ''}`
const fileOf = ({ messageType, content }: Unsent) => (messageType === 'TEXT' ? undefined : uploadOf(content))

const findUnsent = (id: string) => unsent.value.find((message) => message.id === id)

function change(id: string, values: Partial<Unsent>) {
  unsent.value = unsent.value.map((message) => (message.id === id ? { ...message, ...values } : message))
}

function remove({ id, content }: Unsent) {
  unsent.value = unsent.value.filter((message) => message.id !== id)
  dropFile(content)
}

const faultsOf = (id: string) => faults.get(id) ?? 0
const isFaulty = ({ id }: Unsent) => faultsOf(id) >= mostFaults
const isTooOld = ({ writtenAt }: Unsent) => Date.now() > writtenAt + longestAge

/** What stands for an answer of a shape that nobody expects, and for one that may still come */
const broken: FailedReply = { error: true, msg: '', lost: true }

/** What the conversation holds after the message that was the last one, or why nobody can tell */
async function readSince({ chat, after }: Unsent): Promise<{ error?: false; since: Received<ChatMessage>[] } | FailedReply> {
  let since: Received<ChatMessage>[] = []
  let isMet = !after
  const failure = await goBack(
    chat,
    (page) => {
      const place = page.findIndex((other) => other.id === after)
      since = [...page.slice(place + 1), ...since]
      isMet ||= place >= 0
      return place >= 0 || after === undefined ? undefined : page[0]?.id
    },
    { quiet: true, repeated: true }
  )
  return failure ?? { since: isMet ? since : [] }
}

/** Answers nothing where another window of the browser has sent it meanwhile. */
async function deliver(id: string): Promise<Reply<typeof sendMessage> | undefined> {
  const message = findUnsent(id)
  if (!message) return undefined
  const { chat, messageType: type, writtenAt } = message
  const content = type === 'TEXT' ? message.content : sentAddress(message.content)!
  const doubt = computed({ get: () => findUnsent(id)?.doubt, set: (doubt) => change(id, { doubt }) })
  let failure = broken

  async function find(): Promise<Found<Good<typeof sendMessage>>> {
    const current = findUnsent(id)
    // Nobody wants it any more.
    if (!current) return 'untold'
    heldUp.add(nameOf(chat))
    const reply = await readSince(current)
    if (reply.error) {
      const shown = shownBy(reply)
      if (shown) failure = reply
      return shown
    }
    const sent = reply.since.find((other) => other.isMine && other.content === content)
    return sent ? done<typeof sendMessage>(sent) : 'missing'
  }

  const sending = createSending<typeof sendMessage, Doubt>(doubt, find, { ...nobody, patience: longestAnswer })
  const earlier = await sending.recall()
  if (earlier !== true) return earlier || failure
  doubt.value = undefined
  if (isTooOld(message)) {
    const date = new Date(writtenAt)
    return { error: true, msg: `${dayText(date).slice(5)} ${timeText(date).slice(0, 5)}写的，已过时` }
  }
  if (message.after === undefined) {
    // Only what wasn't there before can be this message.
    const reply = await readSince(message)
    if (reply.error) return reply
    change(id, { after: reply.since.at(-1)?.id ?? '' })
  }
  const sent = await sending.send({ id }, async (options) => {
    const reply = await myRequest('POST', sendMessage, { content, type, ...chat }, options)
    if (reply.error) failure = reply
    return reply
  })
  return sent ?? failure
}

function settle(message: Unsent, sent: Received<ChatMessage> | undefined) {
  const chat = nameOf(message.chat)
  remove(message)
  const isYetToGo = (other: Unsent) => nameOf(other.chat) === chat && !other.doubt
  unsent.value = unsent.value.map((other) => (isYetToGo(other) ? { ...other, after: sent?.id } : other))
  arrived.value = { chat, message: sent && { ...sent, isMine: true } }
}

function isOnItsWay(message: Unsent) {
  const file = fileOf(message)
  return !message.failure && (!file?.failure || file.lost)
}

leavesByItself(() => {
  const { length } = unsent.value.filter(isOnItsWay)
  return length > 0 && `${length}条消息`
})

const canGo = (message: Unsent) => !message.failure && !fileOf(message)
const nextIn = (chat: string, passed: ReadonlySet<string>) =>
  unsent.value.find((message) => nameOf(message.chat) === chat && canGo(message) && !passed.has(message.id))

/** The files that are to arrive before it */
const filesBefore = (message: Unsent) =>
  unsent.value
    .slice(0, unsent.value.indexOf(message))
    .filter((other) => nameOf(other.chat) === nameOf(message.chat) && isOnItsWay(other) && fileOf(other))
    .map(({ content }) => content)
    .filter((file) => (waited.get(file) ?? 0) < patience)

/** Tries at once what a dead spot has held up, and waits a little until one has arrived or failed. */
async function awaitFiles(files: readonly string[]) {
  resumeUploads()
  const start = performance.now()
  await until(() => files.every((file) => uploadOf(file)?.failure === '')).toBe(false, { timeout: betweenLooks })
  for (const file of files) {
    const time = uploadOf(file)?.failure ? betweenLooks : performance.now() - start
    waited.set(file, (waited.get(file) ?? 0) + time)
  }
}

const busy = new Set<string>()

/** Lets the messages of a conversation arrive in their order, whatever holds up another. */
async function sendAll(chat: string) {
  if (busy.has(chat)) return
  busy.add(chat)
  let failures = 0
  /** The back end has just had another fault over them. */
  const passed = new Set<string>()

  /** Ends early when there is reason to try again. */
  function rest(pause: number) {
    const reasons = () => [token.value, online.value, inForeground.value, calls.value, nextIn(chat, passed)?.id].join()
    return until(reasons).changed({ timeout: spread(pause) })
  }

  while (token.value) {
    const message = nextIn(chat, passed)
    if (!message && !passed.size) break
    if (!message) {
      await rest(Math.min(250 * 2 ** Math.min(...[...passed].map(faultsOf)), longestPauseAfterFaults))
      passed.clear()
      continue
    }
    const { id } = message
    const files = filesBefore(message)
    // Both go by one answer, that of the back end: else words might leave before the photo knows that the net is back.
    const reply = files.length
      ? await goBack(message.chat, () => undefined, { quiet: true, repeated: true })
      : await inOneWindow(id, () => deliver(id)).catch((error: unknown) => {
          console.error(error)
          return broken
        })
    if (reply?.error && reply.lost) {
      // Others pass only once it is known that it isn't there: one of them may say the same.
      const isFault = reply.detail && !findUnsent(id)?.doubt
      if (isFault) faults.set(id, faultsOf(id) + 1)
      if (isFault && isFaulty(message)) {
        passed.add(id)
        continue
      }
      heldUp.add(chat)
      failures += 1
      await rest(Math.min(250 * 2 ** failures, longestPause))
      continue
    }
    heldUp.delete(chat)
    failures = 0
    if (files.length) await awaitFiles(files)
    else if (!reply) arrived.value = { chat }
    else if (!reply.error) settle(message, reply.data)
    else if (!reply.reported) change(id, { failure: reply.msg })
  }
  heldUp.delete(chat)
  busy.delete(chat)
}

// Whatever can go does so by itself, whichever page is open.
watch(
  () => (token.value ? unsent.value.filter(canGo) : []),
  (ready) => ready.forEach(({ chat }) => void sendAll(nameOf(chat))),
  { immediate: true }
)

interface Page {
  /** The newest message that it shows. */
  newest: () => string | undefined
  /** Something got there: this message, if the back end has told. */
  show: (message?: Received<ChatMessage>) => void
}

/** The user's own messages to a person or group until they have got there. */
export function useOutbox(chat: ChatKey, { newest, show }: Page) {
  const name = nameOf(chat)
  const messages = computed(() => unsent.value.filter((message) => nameOf(message.chat) === name))
  watch(arrived, (last) => last?.chat === name && show(last.message), { flush: 'sync' })

  function put(messageType: ChatMessageType, content: string, duration?: number) {
    const message = { id: crypto.randomUUID(), chat, messageType, content, duration, writtenAt: Date.now(), after: newest() }
    unsent.value = [...unsent.value, message]
  }

  return {
    messages,
    draft: computed({
      get: () => begun.value[name] ?? '',
      set: (text) => (begun.value = { ...begun.value, [name]: text || undefined })
    }),
    /** What share of its file is uploaded, and why it doesn't get on. */
    stateOf(message: Unsent) {
      const file = fileOf(message)
      const isLost = file?.lost || (!message.failure && (heldUp.has(name) || isFaulty(message)))
      return { share: file?.share, isLost, isTooOld: isTooOld(message), failure: message.failure ?? file?.failure }
    },
    sendText: (text: string) => put('TEXT', text),
    sendFile: (type: ChatMessageType, file: File, duration?: number) => put(type, keepFile(file, name), duration),
    sendAgain(message: Unsent) {
      if (fileOf(message)) void sendFiles([message.content])
      // Who reads that it may have arrived, and sends it all the same, knows best.
      change(message.id, {
        failure: undefined,
        writtenAt: Date.now(),
        doubt: message.failure === undefined ? message.doubt : undefined
      })
      tryNow()
    },
    /** What stood behind it needn't wait any longer. */
    remove(message: Unsent) {
      remove(message)
      tryNow()
    }
  }
}

export type Outbox = ReturnType<typeof useOutbox>
