import { shallowReactive, watch, type WatchSource } from 'vue'
import { quietly } from './feedback'
import type { FailedReply } from './requests'
import { lastSeen, token } from './session'
import { unbroken } from './unbroken'
import { keepUpToDate, type Doubt } from './upToDate'

type Unasked = undefined | false | ''

type Reply<Data> = { error?: false; data?: Data } | FailedReply

/** Answers nothing while there is nothing to ask, and no `data` when asking failed. */
type Ask<Data> = () => Promise<Reply<Data> | undefined> | Unasked

/** An answer that is asked for by hand: by `load`, or by `restart` when the question is another than before. */
export function createAnswer<Data>(ask: Ask<Data>, keptAs?: string) {
  const kept = keptAs ? lastSeen<Data>(keptAs) : undefined
  const state = shallowReactive({
    /** The last good one. It stays while the same is asked again, also when that fails. */
    answer: kept?.value,
    /** It belongs to an earlier question, and goes when the new one is answered, or can't be. */
    outdated: false,
    failed: false,
    unsure: undefined as Doubt | undefined,
    load: () => settle(ask()),
    /** Brings up to date what is in sight. That this failed is seen there, and no toast covers what was told before. */
    refresh: () => (state.answer === undefined ? state.load() : settle(quietly(ask))),
    update,
    restart
  })
  let asked = 0

  function keep(data: Data | undefined, session = token.value) {
    state.answer = data
    // Somebody else may have signed in meanwhile.
    if (kept && session === token.value) kept.value = data
  }

  async function settle(question: ReturnType<Ask<Data>>) {
    const turn = (asked += 1)
    const session = token.value
    const reply = question ? await unbroken(() => question) : undefined
    // An earlier answer never replaces a later one.
    if (turn !== asked) return reply
    const data = reply?.error ? undefined : reply?.data
    if (data !== undefined || state.outdated || !question) keep(data, session)
    state.failed = Boolean(question) && data === undefined
    state.outdated = false
    if (state.unsure) state.unsure = state.failed ? 'failed' : undefined
    return reply
  }

  /** After the user has saved something: what is known of it shows at once, the rest is asked for. */
  function update(known: Partial<Data> = {}) {
    if (state.answer !== undefined) keep({ ...state.answer, ...known })
    return state.refresh()
  }

  function restart() {
    state.outdated = state.answer !== undefined
    state.failed = false
    return state.load()
  }

  return state
}

interface Options {
  /** What the question is about: it is asked anew when one of these changes. */
  follows?: WatchSource[]
  /** Asked again each time the page is shown. */
  onShow?: boolean
  /**
   * The name under which the last answer stays on the phone until the session ends: next time it shows at once, also
   * without a connection.
   */
  keptAs?: string
}

/**
 * What the back end answers, asked for at once, and again where that failed and the user or the connection comes back.
 * `AnswerView` shows it.
 */
export function useAnswer<Data>(ask: Ask<Data>, { follows = [], onShow = false, keptAs }: Options = {}) {
  const answer = createAnswer(ask, keptAs)
  void answer.refresh()
  watch(follows, answer.restart)
  keepUpToDate(answer, { hasFailed: () => answer.failed, onShow })
  return answer
}

export type Answer<Data> = Pick<ReturnType<typeof createAnswer<Data>>, 'answer' | 'outdated' | 'unsure' | 'failed' | 'load'>
