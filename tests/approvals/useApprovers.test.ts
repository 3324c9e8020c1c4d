import { expect, test } from 'vitest'
import { useApprovers } from '@/components/approval/useApprovers'
import type { UserRef } from '@/core/people'
import type { GoodReply } from '@/core/requests'

const people = (...ids: string[]) => ids.map((id) => ({ id, name: id, avatar: '', postName: '' }))

function ask() {
  const replies: ((found?: UserRef[]) => void)[] = []
  const approvers = useApprovers(
    () =>
      new Promise<GoodReply<UserRef[]> | undefined>((resolve) =>
        replies.push((data) => resolve(data && { code: 0, data }))
      )
  )
  return { ...approvers, replies }
}

test('a single candidate is ticked each time, and an answer to an earlier question is dropped', async () => {
  const { approver, candidates, findApprovers, approversFound, replies } = ask()
  findApprovers()
  findApprovers()
  replies[1]!(people('1'))
  await approversFound()
  expect(approver.value).toEqual(['1'])
  replies[0]!(people('2', '3'))
  await Promise.resolve()
  expect(candidates.value).toHaveLength(1)

  findApprovers()
  expect(approver.value).toEqual([])
  replies[2]!(people('1'))
  await approversFound()
  expect(approver.value).toEqual(['1'])
})

test('a tick made while asking stays, and a refusal leaves nobody to tick', async () => {
  const { approver, candidates, findApprovers, approversFound, replies } = ask()
  findApprovers()
  approver.value = ['2']
  replies[0]!(people('2', '3'))
  await approversFound()
  expect(approver.value).toEqual(['2'])

  findApprovers()
  replies[1]!()
  await approversFound()
  expect([approver.value, candidates.value]).toEqual([[], []])
})
