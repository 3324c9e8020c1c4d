import { computed, ref, watch } from 'vue'
import { createAnswer } from '@/core/answer'
import type { UserRef } from '@/shared/people/people'

/**
 * Who may decide first on what a form asks for, and whom the applicant has ticked. Asking anew, because the form has
 * changed, takes the ticks away; a single candidate is ticked at once.
 */
export function useApprovers(
  ask: () => Promise<{ data?: UserRef[] } | undefined>,
  /** When asking fails, those known so far, and the ticks, remain. */
  keepsWhenRefused = false
) {
  const approver = ref<string[]>([])
  const found = createAnswer(ask)
  let asked = Promise.resolve()

  watch(
    () => found.answer,
    (people = []) => people.length === 1 && (approver.value = people.map(({ id }) => id)),
    { flush: 'sync' }
  )

  async function askAnew() {
    const ticked = approver.value
    approver.value = []
    await found.load()
    if (keepsWhenRefused && found.failed && !approver.value.length) approver.value = ticked
  }

  return {
    approver,
    candidates: computed(() => (found.failed && !keepsWhenRefused ? [] : (found.answer ?? []))),
    findApprovers: () => void (asked = askAnew()),
    /** For sending the form: the last change may still be waiting for its candidates, or has got none. */
    approversFound: () => (found.failed ? (asked = askAnew()) : asked)
  }
}
