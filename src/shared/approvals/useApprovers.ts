import { computed, ref, watch } from 'vue'
import { createAnswer } from '@/core/answer'
import type { UserRef } from '@/shared/people/people'

interface Options {
  /** When asking fails, those known so far, and the ticks, remain. */
  keepsWhenRefused?: boolean
  /** What the form needs first, in words. */
  needs?: string
}

/**
 * Who may decide first on what a form asks for, and whom the applicant has ticked. Asking anew, because the form has
 * changed, takes the ticks away; a single candidate is ticked at once.
 */
export function useApprovers(
  ask: () => Promise<{ data?: UserRef[] } | undefined>,
  { keepsWhenRefused = false, needs = '' }: Options = {}
) {
  const approver = ref<string[]>([])
  const found = createAnswer(ask)
  const asked = ref<Promise<void>>()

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

  const findApprovers = () => void (asked.value = askAnew())

  async function approversFound() {
    if (found.failed) findApprovers()
    await asked.value
  }

  return {
    approver,
    candidates: computed(() => (found.failed && !keepsWhenRefused ? [] : (found.answer ?? []))),
    /** What stands in place of the candidates while there are none. */
    emptyText: computed(() => {
      if (found.failed) return '审批人加载失败'
      if (found.answer) return undefined
      return asked.value ? '加载中' : needs
    }),
    findApprovers,
    /** For sending the form: the last change may still be waiting for its candidates, or has got none. */
    approversFound
  }
}
