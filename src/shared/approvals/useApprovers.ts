import { computed, reactive, ref, type WatchSource } from 'vue'
import { until } from '@vueuse/core'
import { useAnswer } from '@/core/answer'
import { toast } from '@/core/feedback'
import type { FailedReply } from '@/core/requests'
import { waitedFor } from '@/core/waiting'
import type { UserRef } from '@/shared/people/people'

/** Who was ticked, and who was unticked, by their ids. */
export type Ticks = Record<string, boolean>

type Reply = { error?: false; data?: UserRef[] } | FailedReply

interface Options {
  /** What the question depends on: it is asked anew when one of these changes. */
  follows?: WatchSource[]
  /** What the form needs before anybody can be asked for, in words. */
  needs?: string
  /** The applicant may ask nobody, if that is their choice. */
  optional?: boolean
  /** What those read who have ticked nobody. */
  reminder?: string
}

export type Approvers = ReturnType<typeof useApprovers>

/**
 * Who may decide next on what a form is about. `ApproverField` shows them, and the form holds whom its user has ticked. That
 * stays as long as they may decide, and a single candidate needs no tick.
 */
export function useApprovers(
  form: { approver: Ticks },
  ask: () => Promise<Reply> | false,
  { follows, needs = '', optional = false, reminder = '请选择审批人！' }: Options = {}
) {
  const isAsked = ref(false)
  const found = useAnswer<UserRef[]>(
    () => {
      const question = ask()
      isAsked.value = question !== false
      return question && question.then(read)
    },
    { follows, onShow: true }
  )
  const isNew = () => found.answer === undefined || found.outdated

  const candidates = computed(() => found.answer ?? [])
  const ticked = computed(() =>
    candidates.value.map(({ id }) => id).filter((id, _, { length }) => form.approver[id] ?? length === 1)
  )

  /** Why the back end names nobody, in its own words */
  const refusal = ref('')

  /** Whoever may ask nobody waits for an answer that got lost, and goes on as before where the question is refused. */
  function read(reply: Reply): Reply {
    if (!reply.error) return { data: reply.data ?? [] }
    refusal.value = reply.lost ? '' : reply.msg
    const isLost = reply.lost && !reply.detail
    return isLost || !optional ? reply : { data: candidates.value }
  }

  /** Why there are no candidates, as long as there may yet be some. */
  const emptyText = computed(() => {
    if (found.answer) return undefined
    if (found.failed) return refusal.value || '审批人没有加载出来，提交时会重试'
    return isAsked.value ? '加载中' : needs
  })

  /** They came while the form was being sent. */
  const unseen = ref(false)

  return reactive({
    candidates,
    ticked,
    tick: (id: string) => void (form.approver[id] = !ticked.value.includes(id)),
    emptyText,
    unseen,
    /** For sending the form: answers whether it can go out, and tells the user why not. */
    async settled(): Promise<boolean> {
      const cameLate = isNew()
      if (found.failed && cameLate) void found.restart()
      if (isAsked.value && !(await waitedFor(until(() => found.failed || !isNew()).toBe(true)))) return false
      unseen.value = cameLate && candidates.value.length > 0
      if (ticked.value.length) return true
      const lack = emptyText.value ?? (optional && !unseen.value ? undefined : reminder)
      if (lack) toast(lack)
      return !lack
    }
  })
}
