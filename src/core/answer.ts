import { shallowReactive } from 'vue'

/**
 * The last good answer to a question that is asked time and again. It stays while the next is awaited and when asking
 * fails, and an earlier answer never replaces a later one.
 */
export function useAnswer<Data>(ask: () => Promise<{ data: Data } | undefined>) {
  const state = shallowReactive({ answer: undefined as Data | undefined, failed: false, load })
  let asked = 0

  async function load() {
    const question = (asked += 1)
    const reply = await ask()
    if (question !== asked) return
    state.failed = !reply
    if (reply) state.answer = reply.data
  }

  return state
}
