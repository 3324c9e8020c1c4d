import { computed, shallowRef } from 'vue'
import { toast } from './feedback'

/**
 * Lets an action run once at a time: a second call while the first is under way waits for that. One that breaks, as over an
 * answer of another shape than expected, leaves nobody without a word.
 */
export function useSingleRun<Args extends unknown[]>(action: (...args: Args) => unknown) {
  const underWay = shallowRef<Promise<void>>()

  async function begin(args: Args) {
    try {
      await action(...args)
    } catch (error) {
      console.error(error)
      toast('出错了，请先查看是否已完成')
    }
  }
  const run = (...args: Args) => (underWay.value ??= begin(args).finally(() => (underWay.value = undefined)))

  return { busy: computed(() => underWay.value !== undefined), run }
}

/**
 * For taking entries out of a list, one with each tap: the next moves up under the finger, where the second half of a
 * double tap would take it out, too.
 */
export function useRemoval<Args extends unknown[]>(remove: (...args: Args) => void) {
  return useSingleRun((...args: Args) => {
    remove(...args)
    return new Promise((resolve) => setTimeout(resolve, 300))
  }).run
}

/**
 * For a mark such as praise, which answers the finger at once and is saved behind that. However quick the finger, the
 * back end ends with what the user wanted last. What can't be saved is taken back, until `refresh` tells what has become
 * of it: only the answer may have got lost.
 */
export function useMark(
  isOn: () => boolean,
  turn: (on: boolean) => void,
  save: (on: boolean) => Promise<unknown>,
  refresh: () => unknown
) {
  const { run: settle } = useSingleRun(async (saved: boolean) => {
    while (isOn() !== saved) {
      const wanted = isOn()
      if (await save(wanted)) {
        saved = wanted
      } else if (isOn() === wanted) {
        turn(saved)
        refresh()
      }
    }
  })

  return () => {
    const before = isOn()
    turn(!before)
    return settle(before)
  }
}
