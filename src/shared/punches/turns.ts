import type { Path, Takes } from '@/core/operations'
import type { RequestOptions } from '@/core/requests'
import { deliver, done, isDone, recall, userHere, type Finding } from '@/core/sending'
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

/** When it was made is known by the phone's own clock. */
interface Doubt<Turn> {
  turn: Turn
  at: number
}

/**
 * What people do in turns, as clocking in and out: what became of a turn without an answer is seen by the state, whoever
 * asks for it. Only in the first minutes do they want to hear of it. Later they want to make the next one.
 */
export function createTurns<P extends Path, State>(name: string, { path, ask, isAfter, tell }: Turns<P, State>) {
  const inDoubt = personalStoredRef<Doubt<Takes<P>> | undefined>(name, undefined)
  const isOfLastMinutes = ({ at }: Doubt<Takes<P>>) => Math.abs(Date.now() - at) < 5 * 60_000
  let isSending = false

  const find =
    (turn: Takes<P>) =>
    async (options: RequestOptions): Promise<Finding<P>> => {
      const state = await ask({ ...options, quiet: true })
      if (state === undefined) return 'unreachable'
      return isAfter(state, turn) ? done<P>() : 'missing'
    }

  return {
    /** For every state that the back end has told. */
    settle(state: State) {
      const doubt = inDoubt.value
      if (!doubt || isSending || !isAfter(state, doubt.turn)) return
      inDoubt.value = undefined
      if (isOfLastMinutes(doubt)) tell(doubt.turn)
    },
    /** Before the next turn, which would do the opposite: the last one if it was carried out, or else whether another may be made. */
    recall: async (): Promise<Takes<P> | boolean> => {
      const doubt = inDoubt.value
      if (!doubt || !isOfLastMinutes(doubt)) return true
      const found = await recall<P>(find(doubt.turn), userHere({}))
      return isDone(found) ? doubt.turn : found
    },
    /** Answers whether it was carried out. Where nobody knows, the user has been told. */
    async send(turn: Takes<P>): Promise<boolean> {
      const setDoubt = (isDoubtful: boolean) => {
        inDoubt.value = isDoubtful ? { turn, at: Date.now() } : undefined
      }
      isSending = true
      const delivery = { method: 'POST', path, data: turn, find: find(turn), setDoubt } as const
      const reply = await deliver<P>(delivery, userHere({}))
      isSending = false
      return reply !== undefined
    }
  }
}
