import { computed, ref, watch } from 'vue'
import { onBackPress } from '@/platform/pages'
import { useTicks } from './ticks/useTicks'
import type { PagedRows } from './usePagedList'

/** The mode of a list in which rows are ticked, to be dealt with together. */
export interface Batch<Row> {
  readonly on: boolean
  readonly ticked: readonly Row[]
  readonly hasAll: boolean
  mayTick: (row: Row) => boolean
  has: (row: Row) => boolean
  toggle: (row: Row) => void
  toggleAll: () => void
  enter: () => void
  leave: () => void
}

export function useBatch<Row extends { id: string }>(
  list: PagedRows<Row>,
  mayTick: (row: Row) => boolean = () => true
): Batch<Row> {
  const on = ref(false)
  const ticks = useTicks<Row>()
  const tickable = computed(() => (list.outdated ? [] : list.rows.filter(mayTick)))

  // Somebody else may have taken some of them meanwhile.
  watch(tickable, (rows) => ticks.replace(rows.filter(ticks.has)))

  function leave() {
    on.value = false
    ticks.replace([])
  }

  onBackPress(() => {
    const wasOn = on.value
    leave()
    return wasOn
  })

  return {
    get on() {
      return on.value
    },
    get ticked() {
      return ticks.ticked
    },
    get hasAll() {
      return ticks.hasAll(tickable.value)
    },
    mayTick,
    has: ticks.has,
    toggle: ticks.toggle,
    toggleAll: () => void ticks.toggleAll(tickable.value),
    enter: () => void (on.value = true),
    leave
  }
}
