import { shallowReactive, watch } from 'vue'
import { useAnswer, type Answer } from '@/core/answer'
import type { FilterOption, Filters } from '@/core/filters'
import type { PageRequest } from '@/core/paging'
import { usePagedList, type IdOf, type PagedListOptions, type PagedRows, type PageReply } from './usePagedList'

/** What the user looks for. */
interface Wanted {
  search: string
  /** Nothing while none is chosen. */
  filters?: Filters
  /** Position of the tab in sight. */
  tab: number
}

interface ListTab<Type> {
  name: string
  type: Type
  /** Says how many rows it holds, from the start. */
  counted?: boolean
}

interface Options<Row, Type> extends Omit<PagedListOptions, 'counted'>, Partial<IdOf<Row>> {
  tabs?: readonly ListTab<Type>[]
  /** Asks for the filters that there are. */
  filters?: () => Promise<{ data?: readonly FilterOption[] } | undefined>
  /** Filters and search exclude each other: the one set last counts. */
  single?: boolean
  /** They offer a period of the user's own. */
  ranged?: boolean
}

export interface FilteredList<Row> {
  readonly wanted: Wanted
  readonly filters?: Answer<readonly FilterOption[]>
  readonly single?: boolean
  readonly ranged?: boolean
  /** One alone isn't shown as a tab. */
  readonly tabs: readonly { name: string; count?: number; list: PagedRows<Row> }[]
  /** The rows in sight. */
  readonly list: PagedRows<Row>
}

/** A list to search, to filter and to leaf through by tabs. `ListPage` shows it. */
export function useFilteredList<Row extends { id: PropertyKey }, Type extends string | undefined = undefined>(
  load: (page: PageRequest, wanted: Pick<Wanted, 'search' | 'filters'> & { type: Type }) => PageReply<Row>,
  options: Options<Row, Type> = {}
): FilteredList<Row> {
  const { tabs = [{ name: '', type: undefined as Type }], filters, single, ranged, follows = [], ...listOptions } = options
  const wanted = shallowReactive<Wanted>({ search: '', filters: undefined, tab: 0 })

  function tabOf({ name, type, counted = false }: ListTab<Type>) {
    const list = usePagedList((page) => load(page, { ...wanted, type }), {
      ...listOptions,
      counted,
      follows: [() => wanted.search, () => wanted.filters, ...follows]
    })
    return {
      name,
      list,
      get count() {
        return counted ? list.total : undefined
      }
    }
  }

  if (single) {
    watch(
      () => wanted.search,
      (search) => search && (wanted.filters = undefined),
      { flush: 'sync' }
    )
    watch(
      () => wanted.filters,
      (chosen) => chosen && (wanted.search = ''),
      { flush: 'sync' }
    )
    watch(
      () => wanted.tab,
      () => Object.assign(wanted, { search: '', filters: undefined }),
      { flush: 'sync' }
    )
  }

  const listTabs = tabs.map(tabOf)

  return {
    wanted,
    filters: filters && useAnswer(filters),
    single,
    ranged,
    tabs: listTabs,
    get list() {
      return listTabs[wanted.tab]!.list
    }
  }
}
