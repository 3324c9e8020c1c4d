import { computed } from 'vue'
import { quietly } from './feedback'
import type { Path, PathWith, Received, Takes } from './operations'
import { firstPage, type PageData, type PageRequest } from './paging'
import { exchange, type FailedReply, type Good, type RequestOptions } from './requests'
import { createSending, done, shownBy, userHere, type Doubt, type Found } from './sending'
import { personalStoredRef } from './session'

type Answer<Found> = { error?: false; data?: Found } | FailedReply

interface Look<State> {
  /** Reads what the operation changes. */
  find: (options: RequestOptions) => Promise<Answer<State> | undefined>
  /** Whether that says all that was sent, and by the user. */
  isDone: (state: State) => boolean | 'untold'
  /** Whether the work still waits for somebody. Where a refusal means that it doesn't, the answer is `false`. */
  isOpen?: (state: State) => boolean
}

interface Row {
  id: string
}
type Rows = readonly Row[] | Received<PageData<Row>>

export const lacks = (gone: string | readonly string[]) => (rows: readonly Row[]) =>
  !rows.some(({ id }) => [gone].flat().includes(id))

/** For deletions: back ends refuse to tell of what is gone, but its list shows that it is, read up to where nothing new comes. */
export const whenGone = (
  gone: string | readonly string[],
  load: (page: PageRequest) => Promise<Answer<Rows> | undefined>
): Look<readonly Row[]> => ({
  async find() {
    const known: Row[] = []
    for (let pageNumber = 1; ; pageNumber += 1) {
      const reply = await quietly(() => load({ ...firstPage, pageNumber }))
      if (!reply || reply.error) return reply
      if (!reply.data) return {}
      const { content = [] } = 'content' in reply.data ? reply.data : { content: reply.data }
      const news = content.filter(({ id }) => lacks(id)(known))
      known.push(...news)
      if (!news.length || !lacks(gone)(known)) return { data: known }
    }
  },
  isDone: lacks(gone)
})

/** For a step that takes several records on together: what all of them say, or why one can't be read. */
export async function readAll<State>(questions: readonly Promise<Answer<State>>[]): Promise<Answer<State[]>> {
  const data: State[] = []
  for (const reply of await Promise.all(questions)) {
    if (reply.error) return reply
    if (reply.data === undefined) return {}
    data.push(reply.data)
  }
  return { data }
}

type OnceOptions<State> = Look<State> | { find?: never }

/** By marks of what was sent: that may hold a password or a complaint. */
const doubts = personalStoredRef<readonly Doubt[]>('unsure', [])
/** In milliseconds. Who does the same later means another time. */
const remembered = 4 * 3_600_000
/** What was sent since the app was opened, and had no answer */
const unanswered = new Set<string>()

const markOf = async (text: string) =>
  String(new Uint8Array(await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text))))

async function sendOnce<P extends Path, State>(
  method: 'GET' | 'POST',
  path: P,
  data: Takes<P>,
  options: OnceOptions<State> = {}
): Promise<Good<P> | false | undefined> {
  const look = options.find && options
  const user = userHere()
  const id = await markOf(`${path} ${JSON.stringify(data)}`)
  const isRemembered = ({ until }: Doubt) => Math.abs(Date.now() - until) < remembered
  const doubt = computed({
    get: () => doubts.value.find((one) => one.id === id && isRemembered(one)),
    set: (sent) =>
      (doubts.value = [...doubts.value.filter((one) => one.id !== id && isRemembered(one)), ...(sent ? [sent] : [])])
  })

  async function find(): Promise<Found<Good<P>>> {
    if (!look) return 'untold'
    const reply = await look.find({ quiet: true })
    if (!reply || reply.error) return reply && shownBy(reply)
    const isDone = reply.data === undefined ? 'untold' : look.isDone(reply.data)
    return isDone === true ? done() : isDone || 'missing'
  }

  let isOver = false
  async function post({ sender }: RequestOptions) {
    // An earlier try may have come after all.
    const mayBeDone = unanswered.has(id)
    const reply = await exchange(method, path, data, { sender })
    if (reply.error && reply.lost) unanswered.add(id)
    if (!reply.error || reply.lost || reply.reported || !look || !(mayBeDone || look.isOpen)) return reply
    const now = await look.find({ quiet: true })
    if (now && !now.error && now.data !== undefined) {
      if (mayBeDone && look.isDone(now.data) === true) return done<P>()
      isOver = look.isOpen?.(now.data) === false
    }
    return reply
  }

  const { recall, send } = createSending(doubt, find, user)
  const earlier = await recall()
  if (typeof earlier === 'object') doubt.value = undefined
  if (earlier !== true) return earlier || undefined
  return (await send({ id }, post)) ?? (isOver ? false : undefined)
}

/**
 * Takes a record on, which can't be done twice. Without a look nobody can tell whether it was done where the answer gets
 * lost: then the user is asked before the same is sent again.
 */
export const postOnce = <P extends PathWith<'POST ONCE'>, State>(path: P, data: Takes<P>, options?: OnceOptions<State>) =>
  sendOnce('POST', path, data, options)

export const getOnce = <P extends PathWith<'GET ONCE'>, State>(path: P, query: Takes<P>, options?: OnceOptions<State>) =>
  sendOnce('GET', path, query, options)
