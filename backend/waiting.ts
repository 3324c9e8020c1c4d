import { EventEmitter, once } from 'node:events'

const changes = new EventEmitter().setMaxListeners(0)

/** Lets everybody who waits look again. The server does so after each request. */
export const wake = () => changes.emit('change')

/** Holds an answer until there is something to tell, `seconds` at most: waitFor(() => newMessages(user), 25, signal). */
export async function waitFor<Found>(
  look: () => Found | undefined,
  seconds: number,
  signal: AbortSignal
): Promise<Found | undefined> {
  let over = signal.aborted
  const end = () => {
    over = true
    wake()
  }
  const limit = setTimeout(end, seconds * 1000)
  signal.addEventListener('abort', end, { once: true })
  let found = look()
  while (found === undefined && !over) {
    await once(changes, 'change')
    found = look()
  }
  clearTimeout(limit)
  return found
}
