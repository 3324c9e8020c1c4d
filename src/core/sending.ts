import { isOnline } from '@/platform/network'
import { topPage } from '@/platform/pages'
import { calledBack } from './calledBack'
import { timeouts } from './environment'
import { confirm, saves, toast, whileWaiting, type Question } from './feedback'
import type { Answers, Beside, Path, PathWith, Received, Takes } from './operations'
import { exchange, transportTexts, type FailedReply, type GoodReply, type ReplyEnvelope, type RequestOptions } from './requests'
import { personalRef, personalStoredRef } from './session'

/** What the back end answers, or shows later of something whose answer got lost */
export type Good<P extends Path> = GoodReply<Answers<P>> & Received<Beside<P>>

/** What the look after a lost answer has shown: nothing was done, the back end can't be reached, or the record doesn't tell. */
export type NotFound = 'missing' | 'unreachable' | 'untold'

/** The same, or the answer that got lost, made from the record */
export type Finding<P extends Path> = Good<P> | NotFound

export const isDone = <P extends Path>(finding: Finding<P> | boolean): finding is Good<P> => typeof finding === 'object'

/** Why looking has shown nothing */
export const silenceOf = ({ lost, reported }: FailedReply) => (lost || reported ? 'unreachable' : 'untold')

export const done = <P extends Path>(found?: object) => ({ code: 0, data: found }) as Good<P>

/** Whoever waits for what is sent */
export interface User {
  ask: (question: Question) => Promise<boolean | undefined>
  tell: (text: string) => void
  /** Tells what they need to know before they go on. */
  warn: (text: string) => unknown
  wait: <Result>(work: (options: RequestOptions) => Promise<Result>) => Promise<Result>
}

export interface SendingOptions {
  /** For what is done behind the page: nothing covers it, and nobody is told or asked. */
  quiet?: boolean
  /** For a dialog that says by itself how far it is, and why it can't go on */
  user?: User
}

/** Whoever has pressed, as long as they are on the page on which they did. */
export function userHere({ quiet = false, user }: SendingOptions): User {
  if (user) return user
  const page = topPage.value
  const isHere = () => !quiet && topPage.value === page
  const ask = async (question: Question) => (isHere() ? confirm(question) : undefined)
  return {
    ask,
    tell: (text) => void (isHere() && toast(text)),
    warn: (content) => ask({ content, showCancel: false, confirmText: '知道了' }),
    wait: (work) => (quiet ? work({}) : whileWaiting((signal) => work({ signal })))
  }
}

type Find<P extends Path> = (options: RequestOptions) => Promise<Finding<P>>

const tryAgain = '没有收到回复，可能已经成功。稍后再点一次即可，不会重复。'
const lookYourself = '可能已经成功，确认没有成功再重发'

/** What became of an earlier try that is in doubt, or else whether it may be sent once more. */
export async function recall<P extends Path>(find: Find<P>, { ask, wait, warn }: User): Promise<Good<P> | boolean> {
  const finding = await wait(find)
  if (isDone(finding)) return finding
  if (finding === 'untold') return Boolean(await ask({ content: lookYourself, cancelText: '先不发', confirmText: '重发' }))
  if (finding === 'unreachable') await warn(tryAgain)
  return finding === 'missing'
}

/** In milliseconds */
const betweenLooks = 3000

/**
 * After a dead spot the phone itself sends again what it still holds, though nobody waits for the answer any more: at the
 * latest when it has been silent for as long again. Until then a record that is missing may come.
 */
async function lookOn<P extends Path>(find: Find<P>, options: RequestOptions): Promise<Finding<P>> {
  const end = performance.now() + timeouts.request
  for (;;) {
    const finding = await find(options)
    if (finding !== 'missing' || performance.now() > end) return finding
    await Promise.race([new Promise((resolve) => setTimeout(resolve, betweenLooks)), calledBack(options.signal)])
  }
}

interface Delivery<P extends Path> {
  method: 'GET' | 'POST'
  path: P
  data: Takes<P>
  find: Find<P>
  /** It can be sent twice without harm, which is what `find` does. */
  repeatable?: boolean
  /** Notes that nobody knows what became of it, or that somebody does. */
  setDoubt: (inDoubt: boolean) => void
  /** Looks what may have led to a refusal. */
  onRefusal?: (options: RequestOptions) => Promise<void>
}

/**
 * Sends what can't be done twice. Where the answer gets lost, the back end itself shows whether the work was done. What
 * nobody can tell stays in doubt, and the user hears that.
 */
export async function deliver<P extends Path>(
  { method, path, data, find, repeatable, setDoubt, onRefusal }: Delivery<P>,
  { tell, wait, warn }: User
): Promise<Good<P> | undefined> {
  if (!(await isOnline())) return void tell(transportTexts.offline)
  setDoubt(true)
  const { reply, finding } = await wait(async (options) => {
    const reply = (await exchange(method, path, data, options)) as Good<P> | FailedReply
    if (!reply.error) return { finding: reply }
    // A refusal stands. Whoever doesn't wait for an answer won't wait for a look, either.
    if (!reply.lost) {
      if (!reply.reported) await onRefusal?.(options)
      return { reply, finding: undefined }
    }
    if (options.signal?.aborted) return { reply, finding: 'unreachable' as const }
    return { reply, finding: await (reply.late && !repeatable ? lookOn(find, options) : find(options)) }
  })
  saves.value += 1
  if (!finding || isDone(finding)) setDoubt(false)
  if (finding && isDone(finding)) return finding
  if (finding === 'unreachable') await warn(tryAgain)
  else if (finding === 'untold') await warn(`没有收到回复，${lookYourself}`)
  else if (!reply?.reported) tell(reply!.msg)
  return undefined
}

/** Yes, no, or that nothing tells */
export type Verdict = boolean | 'untold'

type Reply<Found> = { error?: false; data?: Found } | FailedReply

interface Look<Found> {
  /** Reads what the operation changes, after an answer got lost. */
  find: (options: RequestOptions) => Promise<Reply<Found> | undefined>
  /** Whether that says all that was sent, and by the user. */
  isDone: (found: Found) => Verdict
  /** Whether the work still waits for somebody. Where a refusal means that it doesn't, the answer is `false`. */
  isOpen?: (found: Found) => boolean
}

/** For deletions: reads the record. A refusal doesn't prove that it is gone: the back end may have another reason. */
export const whenGone = (ask: (options: RequestOptions) => Promise<ReplyEnvelope<unknown>>): Look<boolean> => ({
  async find(options) {
    const reply = await ask(options)
    return reply.error ? reply : { data: reply.data === undefined }
  },
  isDone: (isGone) => isGone
})

/** For a step that takes several records on together: what all of them say, or why one can't be read. */
export async function readAll<Found>(questions: readonly Promise<Reply<Found>>[]): Promise<Reply<Found[]>> {
  const data: Found[] = []
  for (const reply of await Promise.all(questions)) {
    if (reply.error) return reply
    if (reply.data === undefined) return {}
    data.push(reply.data)
  }
  return { data }
}

type OnceOptions<Found> = SendingOptions & (Look<Found> | { find?: never })

/** In memory only: after a restart the page itself shows what was done, and requests may hold a password. */
const doubtsOfThisRun = personalRef<readonly string[]>([])
const keptDoubts = personalStoredRef<readonly string[]>('unsure', [])

async function sendOnce<P extends Path, Found>(
  method: 'GET' | 'POST',
  path: P,
  data: Takes<P>,
  options: OnceOptions<Found> = {}
) {
  const look = options.find && options
  const doubts = look ? doubtsOfThisRun : keptDoubts
  const own = `${path} ${JSON.stringify(data)}`
  const isOther = (doubt: string) => doubt !== own

  const read = (lookUp: RequestOptions) => look?.find({ quiet: true, ...lookUp })
  let isOver = false

  async function find(lookUp: RequestOptions): Promise<Finding<P>> {
    if (!look) return 'untold'
    const reply = await read(lookUp)
    if (!reply || reply.error) return reply ? silenceOf(reply) : 'unreachable'
    if (reply.data === undefined) return 'untold'
    const verdict = look.isDone(reply.data)
    return verdict === true ? done<P>() : verdict || 'missing'
  }
  async function onRefusal(lookUp: RequestOptions) {
    if (!look?.isOpen) return
    const reply = await read(lookUp)
    isOver = !reply?.error && reply?.data !== undefined && !look.isOpen(reply.data)
  }
  const setDoubt = (inDoubt: boolean) => void (doubts.value = [...doubts.value.filter(isOther), ...(inDoubt ? [own] : [])])

  const user = userHere(options)
  const earlier = doubts.value.every(isOther) || (await recall(find, user))
  if (isDone(earlier)) setDoubt(false)
  if (typeof earlier === 'object') return earlier
  if (!earlier) return undefined
  const reply = await deliver({ method, path, data, find, setDoubt, onRefusal }, user)
  return reply ?? (isOver ? false : undefined)
}

/**
 * Takes a record on, which can't be done twice. Without a look nobody can tell whether it was done where the answer gets
 * lost: then the user is asked before the same is sent again.
 */
export const postOnce = <P extends PathWith<'POST ONCE'>, Found>(path: P, data: Takes<P>, options?: OnceOptions<Found>) =>
  sendOnce('POST', path, data, options)

export const getOnce = <P extends PathWith<'GET ONCE'>, Found>(path: P, query: Takes<P>, options?: OnceOptions<Found>) =>
  sendOnce('GET', path, query, options)
