import { computed, shallowRef } from 'vue'
import { toast } from '@/core/feedback'

interface Tickable {
  id: string
}

/** What the user has ticked, in the order of ticking. It outlives the lists that show it: searches, other units … */
export function useTicks<Item extends Tickable>(first: readonly Item[] = [], single = false) {
  const ticked = shallowRef(first)
  const ids = computed(() => new Set(ticked.value.map(({ id }) => id)))

  const has = ({ id }: Tickable) => ids.value.has(id)
  /** A group is ticked when all that it holds is. */
  const hasAll = (items: readonly Item[] = []) => items.length > 0 && items.every(has)

  function toggleAll(items: readonly Item[] = []) {
    if (single) return toast('只能单选')
    // Somebody may work in two departments.
    const touched = new Map(items.map((item) => [item.id, item]))
    const others = ticked.value.filter(({ id }) => !touched.has(id))
    ticked.value = hasAll(items) ? others : [...others, ...touched.values()]
  }

  function toggle(item: Item) {
    if (single) ticked.value = [item]
    else toggleAll([item])
  }

  return {
    single,
    get ticked() {
      return ticked.value
    },
    replace: (items: readonly Item[]) => void (ticked.value = items),
    has,
    hasAll,
    toggle,
    toggleAll
  }
}

export type Ticks<Item extends Tickable> = ReturnType<typeof useTicks<Item>>
