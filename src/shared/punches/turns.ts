import { dayText } from '@/core/dates'
import type { Path, Takes } from '@/core/operations'
import { exchange, type RequestOptions } from '@/core/requests'
import { createSending, done, userHere, type Doubt } from '@/core/sending'
import { personalStoredRef } from '@/core/session'

interface Turns<P extends Path, State> {
  path: P
  /** Asks the back end for the present state. */
  ask: (options: RequestOptions) => Promise<State | undefined>
  /** Whether that is what a turn leads to. */
  isAfter: (state: State, turn: Takes<P>) => boolean
  /** Tells the user of a turn whose answer got lost that it was carried out. */
  tell: (turn: Takes<P>) => void
}

interface TurnDoubt<Turn> extends Doubt {
  turn: Turn
}

/** In milliseconds */
const firstMinutes = 4 * 60_000

/**
 * What people do in turns, as clocking in and out: what became of a turn without an answer is seen by the state, whoever
 * asks for it. Only in the first minutes do they want to hear of it. Later they want to make the next one.
 */
export function createTurns<P extends Path, State>(name: string, { path, ask, isAfter, tell }: Turns<P, State>) {
  type Turn = Takes<P> & { day: string }
  const doubt = personalStoredRef<TurnDoubt<Turn> | undefined>(name, undefined)
  /** The next day begins anew by itself, and tells nothing of a turn but in its first minutes. */
  const isOfToday = ({ day }: Turn) => day >= dayText(new Date(Date.now() - firstMinutes))
  const isRecent = ({ until, turn }: TurnDoubt<Turn>) => Math.abs(Date.now() - until) < firstMinutes && isOfToday(turn)
  let isSending = false

  const sending = () =>
    createSending<P, TurnDoubt<Turn>>(
      doubt,
      async ({ turn }) => {
        const state = await ask({ quiet: true })
        if (!state || !isAfter(state, turn)) return state && 'missing'
        return isOfToday(turn) ? done<P>() : 'untold'
      },
      userHere()
    )

  /** It was carried out, which is told once. */
  function close(last: TurnDoubt<Turn>) {
    if (doubt.value?.id !== last.id) return
    doubt.value = undefined
    if (isRecent(last)) tell(last.turn)
  }

  /** For every state that the back end has told */
  function settle(state: State) {
    const last = doubt.value
    if (last && !isSending && isAfter(state, last.turn)) close(last)
  }

  /** Before the next turn, which would do the opposite: the last one if it was carried out, or else whether another may be made */
  async function recall(): Promise<Turn | boolean> {
    const last = doubt.value
    if (!last || !isRecent(last)) return true
    const found = await sending().recall()
    if (typeof found !== 'object') return found
    close(last)
    return last.turn
  }

  /** Answers whether it was carried out. Where nobody knows, the user has been told. */
  async function send(turn: Turn): Promise<boolean> {
    isSending = true
    const reply = await sending().send({ id: crypto.randomUUID(), turn }, (options) => exchange('POST', path, turn, options))
    isSending = false
    return reply !== undefined
  }

  return { settle, recall, send }
}
