/*
 * Holds what the user searches, filters and sorts by, and loads the matching materials page by
 * page. Input goes into `wanted`; after a pause of 500 ms it becomes a new `question`, and the
 * list follows that one, so typing doesn't send a request for each letter.
 */
import { reactive, shallowRef } from 'vue'
import { watchDebounced } from '@vueuse/core'
import { usePagedList } from '@/components/usePagedList'
import { useAnswer } from '@/core/answer'
import type { Filters } from '@/core/filters'
import { getList, getResult } from '@/core/requests'
import { requisitionKinds, type RequisitionType } from '@/shared/materials/requisitions'
import { useUnits } from './useUnits'

/** The materials that can be asked for, to search, filter and sort. `CatalogueFrame` shows them. */
export function useCatalogue(type: RequisitionType = 1) {
  const { catalogue } = requisitionKinds[type]
  const wanted = reactive({ search: '', filters: undefined as Filters | undefined, sortName: '' })

  const ask = () => ({
    searchText: wanted.search,
    materialTypeId: wanted.filters?.materialTypeId ?? '',
    sortName: wanted.sortName,
    sortDirection: 'DESC' as const
  })
  /** Follows once the user has paused, whatever they have typed, scanned or tapped. */
  const question = shallowRef(ask())
  // Builds a new object each time, because a `shallowRef` notices a new value but not a changed
  // field.
  watchDebounced(wanted, () => (question.value = ask()), { debounce: 500 })

  const materials = usePagedList(
    (page) => getResult(`api/app/material/${catalogue}/materialList`, { ...page, ...question.value }),
    { follows: [question], onShow: true }
  )

  const types = useAnswer(async () => {
    const reply = await getList('api/app/material/materialApi/materialTypeList')
    // The empty id stands for all types, just as `ask` sends it while no filter is set.
    const offered = [{ id: '', name: '全部' }, ...(reply?.data ?? [])]
    const selectList = offered.map(({ id, name }) => ({ field: 'materialTypeId', fieldName: name, fieldValue: id }))
    // Without a reply that is passed on as it is, so that a failure doesn't look like a list
    // offering only '全部'.
    return reply && { data: [{ searchName: '全部', searchType: 'RADIO' as const, selectList }] }
  })

  return { wanted, materials, types, unitOf: useUnits() }
}

export type Catalogue = ReturnType<typeof useCatalogue>
