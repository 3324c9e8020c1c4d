import { expect, test } from 'vitest'
import { shownToast } from '@/core/feedback'
import { useApprovers } from '@/shared/approvals/useApprovers'
import type { UserRef } from '@/shared/people/people'

const people = (...ids: string[]) => ids.map((id) => ({ id, name: id, avatar: '', postName: '' }))

function ask(options: Parameters<typeof useApprovers>[1] = {}) {
  const replies: ((found?: UserRef[]) => void)[] = []
  const approvers = useApprovers(
    () => new Promise<{ data: UserRef[] } | undefined>((resolve) => replies.push((data) => resolve(data && { data }))),
    options
  )
  return { approvers, replies }
}

test('a single candidate is ticked each time, and an answer to an earlier question is dropped', async () => {
  const { approvers, replies } = ask()
  approvers.find()
  approvers.find()
  replies[1]!(people('1'))
  await approvers.settled()
  expect(approvers.ticked).toEqual(['1'])
  replies[0]!(people('2', '3'))
  await Promise.resolve()
  expect(approvers.candidates).toHaveLength(1)

  approvers.find()
  expect(approvers.ticked).toEqual([])
  replies[2]!(people('1'))
  await approvers.settled()
  expect(approvers.ticked).toEqual(['1'])
})

test.each([
  ['nobody', false, [], 0],
  ['all', true, ['2'], 2]
])('a tick made while asking stays, and a refusal leaves %s', async (_, keeps, ticked, left) => {
  const { approvers, replies } = ask({ keepsWhenRefused: keeps })
  approvers.find()
  approvers.ticked = ['2']
  replies[0]!(people('2', '3'))
  await approvers.settled()
  expect(approvers.ticked).toEqual(['2'])

  approvers.find()
  replies[1]!()
  await approvers.settled()
  expect(approvers.ticked).toEqual(ticked)
  expect(approvers.candidates).toHaveLength(left)
})

test.each([
  ['has to ask somebody', false, '请选择审批人！'],
  ['may ask nobody', true, 'sent']
])('who %s sees a choice that came late before anything is sent', async (_, optional, later) => {
  const { approvers, replies } = ask({ optional })
  const press = async (found?: UserRef[]) => {
    const settled = approvers.settled()
    replies.pop()?.(found)
    return (await settled) ? 'sent' : shownToast.value?.text
  }
  expect(await press()).toBe('审批人没有加载出来，提交时会重试')
  expect(await press(people('1', '2'))).toBe('请选择审批人！')
  expect(await press()).toBe(later)
  approvers.tick(['2'])
  expect(await press()).toBe('sent')
})
