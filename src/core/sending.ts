import type { Ref } from 'vue'
import { isOnline } from '@/platform/network'
import { topPage } from '@/platform/pages'
import { sleep } from '@/platform/sleep'
import { timeouts } from './environment'
import { confirm, toast, type Question } from './feedback'
import type { Path } from './operations'
import { longestHold, transportTexts, type FailedReply, type Good, type Reply, type RequestOptions } from './requests'
import { isLogin, userId } from './session'
import { masked, unanswered } from './waiting'

/** What the answer would have been, of something that the back end shows later */
export const done = <P extends Path>(found?: object) => ({ code: 0, data: found }) as Good<P>

/**
 * What a look at the back end shows: the thing itself, that it isn't there, or that nothing tells. While nobody can look it
 * shows nothing.
 */
export type Found<Thing> = Thing | 'missing' | 'untold' | undefined

/** What a failed question shows: a connection may come back, but what is refused stays untold. */
export const shownBy = ({ lost, reported }: FailedReply) => (lost || reported ? undefined : 'untold')

/** Something was sent, and nobody knows what became of it. */
export interface Doubt {
  id: string
  /** Until then it may still arrive, by the phone's clock: phones hold it through a dead spot, and back ends work on. */
  until: number
}

/** In milliseconds: so long something may still arrive after the connection plainly broke. */
const shortestWay = 3000
const betweenLooks = 3000

/** Whoever waits for what is sent */
export interface User {
  /** In milliseconds: what has no answer by then is looked for. As long again it may still arrive. */
  patience?: number
  ask: (question: Question) => Promise<boolean | undefined>
  tell: (text: string) => void
  /** Answers nothing where they have gone on. */
  wait: <Result>(work: Promise<Result>, saving?: boolean) => Promise<Result | undefined>
}

/** For what leaves the phone by itself */
export const nobody: User = {
  ask: () => Promise.resolve(undefined),
  tell() {},
  wait: (work) => work
}

/** Whoever has pressed, as long as they are on the page on which they did. */
export function userHere(): User {
  const page = topPage.value
  const isHere = () => topPage.value === page
  return {
    ask: async (question) => (isHere() ? confirm(question) : undefined),
    tell: (text) => void (isHere() && toast(text)),
    wait: (work, saving) => masked(work, { saving })
  }
}

type Outcome<P extends Path> = Reply<P> | 'untold' | undefined

const noAnswer: FailedReply = { error: true, msg: transportTexts.timeout, lost: true, late: true }

/** What is still being found out, by the id of its doubt, for whoever presses again */
const underWay = new Map<string, Promise<Outcome<Path>>>()

/**
 * Sends what can't be done twice. Where the answer gets lost, the back end itself shows whether the work was done: `find`
 * looks for it until it can't arrive any more. What is missing then isn't there, and goes out anew with the next press. The
 * doubt is kept until somebody knows, also while the app is closed.
 */
export function createSending<P extends Path, D extends Doubt>(
  doubt: Ref<D | undefined>,
  find: (sent: D) => Promise<Found<Good<P>>>,
  user: User
) {
  const { patience = timeouts.request } = user
  const sender = userId.value
  const isSender = () => isLogin() && userId.value === sender

  /** Looks until it can't arrive any more. */
  async function look(sent: D, failure: FailedReply): Promise<Outcome<P>> {
    // By a clock that only runs: somebody may have set that of the phone.
    const latest = performance.now() + Math.min(sent.until - Date.now(), longestHold)
    const start = latest - longestHold
    let end = start + 2 * patience
    /** How long the last answer took. After silence any answer is late. */
    let lastTook = -Infinity
    while (isSender()) {
      const began = performance.now()
      const found = await find(sent)
      const now = performance.now()
      const took = now - began
      if (found === 'missing') {
        // What a phone has held through a dead spot, as it did this look, it sends within as long again.
        if (took > lastTook + betweenLooks) end = Math.max(end, Math.min(now + (now - start), latest))
        if (began >= end) return failure
      } else if (found || !failure.late) return found
      lastTook = found ? took : -Infinity
      const next = began + betweenLooks
      // One that hung has taken its pause.
      await sleep((began < end ? Math.min(next, end) : next) - performance.now())
    }
    return undefined
  }

  async function findOut(sent: D, answer: Promise<Reply<P>>): Promise<Outcome<P>> {
    const reply = await Promise.race([answer, sleep(patience).then(() => noAnswer)])
    if (!reply.error) return reply
    if (reply.late) {
      const found = look(sent, reply)
      // The answer may still come.
      return Promise.race([found, answer.then((late) => (late.error && late.lost ? found : late))])
    }
    const settled = { ...sent, until: reply.lost ? Date.now() + shortestWay : 0 }
    const outcome = reply.lost ? await look(settled, reply) : reply
    // Not before: a browser that leaves the page breaks off what is under way, while the back end works on.
    if (userId.value === sender && doubt.value?.id === sent.id) doubt.value = settled
    return outcome
  }

  /** Goes on whether or not the user does. */
  async function follow({ id }: D, work: () => Promise<Outcome<P>>) {
    const outcome = (underWay.get(id) as Promise<Outcome<P>>) ?? work().finally(() => underWay.delete(id))
    underWay.set(id, outcome)
    const told = outcome.then((known) => known ?? user.tell(unanswered))
    const known = await user.wait(told, true)
    return isSender() ? known : undefined
  }

  /** What became of an earlier try, or else whether it may be sent once more */
  async function recall(): Promise<Good<P> | boolean> {
    if (!(await isOnline())) {
      user.tell(transportTexts.offline)
      return false
    }
    const earlier = doubt.value
    if (!earlier) return true
    const outcome = await follow(earlier, () => look(earlier, { error: true, msg: '', lost: true }))
    if (!outcome) return false
    if (outcome !== 'untold') return outcome.error ? true : outcome
    const question = { content: '可能已经成功，重发可能会重复。是否重发？', cancelText: '先不发', confirmText: '重发' }
    return Boolean(await user.ask(question))
  }

  /** Answers nothing where it isn't known to be done, and the user has been told why. */
  async function send(
    what: Omit<D, 'until'>,
    post: (options: RequestOptions) => Promise<Reply<P>>
  ): Promise<Good<P> | undefined> {
    const sent = { ...what, until: Date.now() + longestHold } as D
    doubt.value = sent
    const outcome = await follow(sent, () => findOut(sent, post({ sender })))
    if (!outcome) return undefined
    if (outcome === 'untold') return void user.tell('没有收到回复，可能已经送达，重发可能会重复')
    doubt.value = undefined
    if (!outcome.error) return outcome
    if (!outcome.reported) user.tell(outcome.msg)
    return undefined
  }

  return { recall, send }
}
