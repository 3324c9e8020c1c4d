import { computed, reactive, ref, watch } from 'vue'
import { createAnswer } from '@/core/answer'
import { toast } from '@/core/feedback'
import { waitedFor } from '@/core/waiting'
import type { UserRef } from '@/shared/people/people'

interface Options {
  /** When asking fails, those known so far, and the ticks, remain. */
  keepsWhenRefused?: boolean
  /** What the form needs first, in words. */
  needs?: string
  /** The applicant may ask nobody, if that is their choice. */
  optional?: boolean
  /** What those read who have ticked nobody. */
  reminder?: string
}

export type Approvers = ReturnType<typeof useApprovers>

/**
 * Who may decide first on what a form asks for, and whom the applicant has ticked. `ApproverField` shows them. Asking anew,
 * because the form has changed, takes the ticks away; a single candidate is ticked at once.
 */
export function useApprovers(
  ask: () => Promise<{ data?: UserRef[] } | undefined>,
  { keepsWhenRefused = false, needs = '', optional = false, reminder = '请选择审批人！' }: Options = {}
) {
  const ticked = ref<string[]>([])
  const unseen = ref(false)
  const found = createAnswer(ask)
  const asked = ref<Promise<void>>()

  watch(
    () => found.answer,
    (people = []) => people.length === 1 && (ticked.value = people.map(({ id }) => id)),
    { flush: 'sync' }
  )

  async function askAnew() {
    const before = ticked.value
    ticked.value = []
    await found.load()
    if (keepsWhenRefused && found.failed && !ticked.value.length) ticked.value = before
  }

  const candidates = computed(() => (found.failed && !keepsWhenRefused ? [] : (found.answer ?? [])))

  const find = () => (asked.value = askAnew())

  /** Why there are no candidates, as long as there may yet be some. */
  const emptyText = computed(() => {
    if (found.failed && !candidates.value.length) return '审批人没有加载出来，提交时会重试'
    if (found.answer) return undefined
    return asked.value ? '加载中' : needs
  })

  return reactive({
    ticked,
    tick: (ids: string[]) => void (ticked.value = ids),
    candidates,
    emptyText,
    /** They came while the form was being sent. */
    unseen,
    find: () => void find(),
    /**
     * For sending the form: the last change may still be waiting for its candidates, or has got none. Answers whether it can
     * go out, and tells the user why not.
     */
    async settled(): Promise<boolean> {
      const isNew = !candidates.value.length
      const known = asked.value && !found.failed ? asked.value : find()
      if (!(await waitedFor(known))) return false
      unseen.value = isNew && candidates.value.length > 0
      if (ticked.value.length) return true
      const lack = emptyText.value ?? (optional && !unseen.value ? undefined : reminder)
      if (lack) toast(lack)
      return !lack
    }
  })
}
