import { computed, ref, watch } from 'vue'
import { useAnswer } from '@/core/answer'
import type { UserRef } from '@/core/people'
import type { GoodReply } from '@/core/requests'

/**
 * Who may decide first on what a form asks for, and whom the applicant has ticked. Asking anew, because the form has
 * changed, takes the ticks away; a single candidate is ticked at once.
 */
export function useApprovers(ask: () => Promise<GoodReply<UserRef[]> | undefined>) {
  const approver = ref<string[]>([])
  const found = useAnswer(ask)
  let asked = Promise.resolve()

  watch(
    () => found.answer,
    (people = []) => people.length === 1 && (approver.value = people.map(({ id }) => id)),
    { flush: 'sync' }
  )

  function findApprovers() {
    approver.value = []
    asked = found.load()
  }

  return {
    approver,
    candidates: computed(() => (found.failed ? [] : (found.answer ?? []))),
    findApprovers,
    /** For sending the form: the last change may still be waiting for its candidates. */
    approversFound: () => asked
  }
}
