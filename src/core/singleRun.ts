import { computed, shallowRef } from 'vue'
import { sleep } from '@/platform/sleep'
import { toast } from './feedback'

/**
 * Lets an action run once at a time: a call while another is under way joins that. Exceptions, as over an answer of an
 * unexpected shape, are told to the user.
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
    return sleep(300)
  }).run
}

/**
 * An optimistic toggle, as for praise: it changes at once and is saved in the background, and after quick taps the last one
 * counts. What can't be saved is undone, and `refresh` reads the truth: only the answer may have got lost.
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
