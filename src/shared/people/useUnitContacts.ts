import { watch } from 'vue'
import { createAnswer } from '@/core/answer'
import { getResult } from '@/core/requests'
import { store } from '@/core/store'
import { onPageShow } from '@/platform/pages'

/**
 * The unit whose contacts are shown: the same on every page, until the user switches to another. Its answer shows once
 * `known` has settled, too.
 */
export function useUnitContacts(known?: Promise<unknown>) {
  const unit = createAnswer(async () => {
    const contacts = getResult('api/app/user/contactsApi/contacts', { unitId: store.unitId.value })
    await known
    return contacts
  })

  watch(
    () => unit.answer?.id,
    (id) => id && (store.unitId.value = id)
  )
  onPageShow(async () => {
    const shown = unit.answer?.id ?? ''
    if (shown && shown === store.unitId.value) return
    await unit.restart()
    // Otherwise a unit that is refused would keep the next page from showing any.
    if (unit.failed) store.unitId.value = shown
  })

  return unit
}
