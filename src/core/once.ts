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
