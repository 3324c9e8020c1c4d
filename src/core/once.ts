import { readonly, ref } from 'vue'

/** Lets an action run once at a time: a second call while the first is under way does nothing. */
export function useOnce<Args extends unknown[]>(action: (...args: Args) => unknown) {
  const busy = ref(false)

  async function run(...args: Args) {
    if (busy.value) return
    busy.value = true
    try {
      await action(...args)
    } finally {
      busy.value = false
    }
  }

  return { busy: readonly(busy), run }
}

/**
 * For taking entries out of a list, one with each tap: the next moves up under the finger, where the second half of a
 * double tap would take it out, too.
 */
export function useRemoval<Args extends unknown[]>(remove: (...args: Args) => void) {
  return useOnce((...args: Args) => {
    remove(...args)
    return new Promise((resolve) => setTimeout(resolve, 300))
  }).run
}
