/*
 * Tests `useApprovers`, which keeps the candidates for an approval and the ticks among them. The
 * helper `ask` puts a queue in place of the back end: a change of `days` raises a question, and
 * `answer` replies to the oldest, so a test decides when replies arrive. `settled` is what a form
 * awaits before sending; it resolves to false, with a toast where there is something to say, when
 * the choice is not complete.
 */
import { nextTick, reactive, ref } from 'vue'
import { expect, test } from 'vitest'
import { shownToast } from '@/core/feedback'
import type { FailedReply } from '@/core/requests'
import { useApprovers } from '@/shared/approvals/useApprovers'
import type { UserRef } from '@/shared/people/people'

const people = (...ids: string[]) => ids.map((id) => ({ id, name: id, avatar: '', postName: '' }))

const lost = { error: true, msg: '', lost: true } as const

/** `answer` answers the oldest question that is still open: its answer gets lost where that names nobody. */
function ask(options: Parameters<typeof useApprovers>[2] = {}) {
  const replies: ((reply: { data: UserRef[] } | FailedReply) => void)[] = []
  const days = ref(1)
  const form = reactive({ approver: {} })
  // With no days the function returns false instead of a promise: nobody can be asked yet.
  const approvers = useApprovers(form, () => days.value > 0 && new Promise((resolve) => replies.push(resolve)), {
    follows: [days],
    ...options
  })
  async function answer(found: UserRef[] | FailedReply = lost) {
    replies.shift()!('error' in found ? found : { data: found })
    // A timer runs after all pending promise callbacks, so the reply has been taken in by the time
    // this resolves.
    await new Promise((resolve) => setTimeout(resolve))
  }
  async function change(to: number) {
    days.value = to
    // Lets the watcher on `days` run, which queues the new question.
    await nextTick()
  }
  return { approvers, answer, change, form }
}

test('a single candidate needs no tick, can be unticked, and an answer to an earlier question is dropped', async () => {
  const { approvers, answer, change, form } = ask()
  await change(2)
  // Two questions are open, and this answers the one for 1 day. As `days` is 2 by now, its
  // candidates are dropped.
  await answer(people('2', '3'))
  expect(approvers.candidates).toEqual([])
  await answer(people('1'))
  // The automatic tick shows in `ticked` but is not written to the form.
  expect([approvers.ticked, form.approver]).toEqual([['1'], {}])
  approvers.tick('1')
  expect([approvers.ticked, await approvers.settled()]).toEqual([[], false])
})

test('a tick stays for whoever may still decide, also while nobody can be asked', async () => {
  const { approvers, answer, change } = ask({ needs: '请先选择请假时间' })
  await answer(people('1', '2'))
  approvers.tick('2')
  await change(3)
  await answer(people('2', '3'))
  expect(approvers.ticked).toEqual(['2'])
  await change(5)
  await answer()
  expect(approvers.emptyText).toContain('没有加载出来')
  await change(0)
  expect(await approvers.settled()).toBe(false)
  expect(shownToast.value?.text).toBe('请先选择请假时间')
  await change(1)
  await answer(people('3', '4'))
  // Person 2 is no candidate here, so the tick is hidden. It is not forgotten: once 2 may decide
  // again, it is back.
  expect(approvers.ticked).toEqual([])
  await change(3)
  await answer(people('2', '3'))
  expect([approvers.ticked, await approvers.settled()]).toEqual([['2'], true])
})

test.each([
  ['has to ask somebody', false, '请选择审批人！'],
  ['may ask nobody', true, 'sent']
])('who %s sees a choice that came late before anything is sent', async (_, optional, later) => {
  const { approvers, answer } = ask({ optional })
  const press = async (...replies: (UserRef[] | undefined)[]) => {
    // Called before the answers, since a press may itself raise the question that they reply to.
    const settled = approvers.settled()
    for (const found of replies) await answer(found)
    return (await settled) ? 'sent' : shownToast.value?.text
  }
  expect(await press(undefined)).toBe('审批人没有加载出来，提交时会重试')
  // The press loads the candidates again but sends nothing, not even where approvers are optional:
  // the choice has to be seen first. The next press, with no question open, shows the difference.
  expect(await press(people('1', '2'))).toBe('请选择审批人！')
  expect(await press()).toBe(later)
  approvers.tick('2')
  expect(await press()).toBe('sent')
})

// Unlike an answer that is lost without `detail`, these two do not hold up a form whose approvers
// are optional.
test.each([
  ['is refused', { error: true, msg: '系统繁忙' }],
  ['meets a fault of the back end', { error: true, msg: '网络错误：500', lost: true, detail: {} }]
] as const)('who may ask nobody goes on where the question %s, with whom they have ticked before', async (_, refusal) => {
  const { approvers, answer, change } = ask({ optional: true })
  await answer(refusal)
  expect([approvers.emptyText, await approvers.settled()]).toEqual([undefined, true])
  await change(2)
  await answer(people('1', '2'))
  approvers.tick('2')
  await change(3)
  await answer(refusal)
  // The tick on 2 outlasts the failed question, though no new list confirms it.
  expect([approvers.ticked, await approvers.settled()]).toEqual([['2'], true])
})
