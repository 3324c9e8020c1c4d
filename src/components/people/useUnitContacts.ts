import { watch } from 'vue'
import { useAnswer } from '@/core/answer'
import { getResult } from '@/core/requests'
import { store } from '@/core/store'
import { onPageShow } from '@/platform/pages'

/** The unit whose contacts are shown: the same on every page, until the user switches to another. */
export function useUnitContacts() {
  const unit = useAnswer(() => getResult('api/app/user/contactsApi/contacts', { unitId: store.unitId.value }))

  watch(
    () => unit.answer?.id,
    (id) => id && (store.unitId.value = id)
  )
  onPageShow(async () => {
    if (unit.answer?.id === store.unitId.value) return
    await unit.load()
    // Otherwise a unit that is refused would keep the next page from showing any.
    if (unit.failed) store.unitId.value = unit.answer?.id ?? ''
  })

  return unit
}
