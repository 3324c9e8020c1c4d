import { computed, reactive, ref } from 'vue'
import { toast } from '@/core/feedback'
import { onBackPress } from '@/platform/pages'
import type { Action } from './action'
import type { PagedRows } from './usePagedList'

export interface BatchOptions<Row> {
  /** The rows as the user calls them, who is asked to tick some. */
  what: string
  mayTick?(this: void, row: Row): boolean
  /** Each refreshes the list once something has been sent. Where ticking ends with it, it answers true. */
  actions: readonly (Omit<Action, 'press'> & { press(ticked: readonly Row[]): unknown })[]
}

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
  readonly actions: readonly Action[]
}

/** The mode of a list in which rows are ticked, to be dealt with together. `ListPage` offers it. */
export function useBatch<Row>(list: PagedRows<Row>, { what, mayTick = () => true, actions }: BatchOptions<Row>): Batch<Row> {
  const on = ref(false)
  const ids = reactive(new Set<PropertyKey>())
  const has = (row: Row) => ids.has(list.idOf(row))
  const tickable = computed(() => (list.outdated ? [] : list.rows.filter(mayTick)))

  /** Somebody else may have taken some of them meanwhile. */
  const ticked = computed(() => tickable.value.filter(has))
  const hasAll = computed(() => ticked.value.length > 0 && ticked.value.length === tickable.value.length)

  function toggle(row: Row) {
    if (!ids.delete(list.idOf(row))) ids.add(list.idOf(row))
  }

  function toggleAll() {
    if (hasAll.value) ids.clear()
    else for (const row of tickable.value) ids.add(list.idOf(row))
  }

  function leave() {
    on.value = false
    ids.clear()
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
      return ticked.value
    },
    get hasAll() {
      return hasAll.value
    },
    mayTick,
    has,
    toggle,
    toggleAll,
    enter: () => void (on.value = true),
    leave,
    actions: actions.map((action) => ({
      ...action,
      async press() {
        if (!ticked.value.length) return toast(`请选择${what}！`)
        // Where one of them has been taken, the refreshed list tells it, however far it is from the user.
        const indexes = ticked.value.map((row) => list.rows.indexOf(row))
        list.lookAt(Math.min(...indexes), Math.max(...indexes))
        if ((await action.press(ticked.value)) === true) leave()
      }
    }))
  }
}
