import { shallowReactive, watch, type WatchSource } from 'vue'
import { usePageShown } from '@/platform/pages'

type Nothing = undefined | false | ''

/** Answers nothing while there is nothing to ask, and no `data` when asking failed. */
type Ask<Data> = () => Promise<{ data?: Data } | undefined> | Nothing

/** An answer that is asked for by hand: by `load`, or by `restart` when the question is another than before. */
export function createAnswer<Data>(ask: Ask<Data>) {
  const state = shallowReactive({
    /** The last good one. It stays while the same is asked again, also when that fails. */
    answer: undefined as Data | undefined,
    /** It belongs to an earlier question, and goes when the new one is answered, or can't be. */
    outdated: false,
    failed: false,
    load,
    restart
  })
  let asked = 0

  async function load() {
    const question = (asked += 1)
    const reply = ask()
    const data = reply ? (await reply)?.data : undefined
    // An earlier answer never replaces a later one.
    if (question !== asked) return
    if (data !== undefined || state.outdated || !reply) state.answer = data
    state.failed = Boolean(reply) && data === undefined
    state.outdated = false
  }

  function restart() {
    state.outdated = state.answer !== undefined
    state.failed = false
    return load()
  }

  return state
}

interface Options {
  /** What the question is about: it is asked anew when one of these changes. */
  follows?: WatchSource[]
  /** Asked again each time the page is shown. */
  onShow?: boolean
}

/** What the back end answers, asked for at once. `AnswerView` shows it. */
export function useAnswer<Data>(ask: Ask<Data>, { follows = [], onShow = false }: Options = {}) {
  const answer = createAnswer(ask)
  void answer.load()
  watch(follows, answer.restart)
  if (onShow) watch(usePageShown(), (shown) => shown && answer.load())
  return answer
}

export type Answer<Data> = Pick<ReturnType<typeof createAnswer<Data>>, 'answer' | 'outdated' | 'failed' | 'load'>
