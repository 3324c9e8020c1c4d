import { expect, test } from 'vitest'
import { useApprovers } from '@/shared/approvals/useApprovers'
import type { UserRef } from '@/shared/people/people'

const people = (...ids: string[]) => ids.map((id) => ({ id, name: id, avatar: '', postName: '' }))

function ask(keepsWhenRefused = false) {
  const replies: ((found?: UserRef[]) => void)[] = []
  const approvers = useApprovers(
    () => new Promise<{ data: UserRef[] } | undefined>((resolve) => replies.push((data) => resolve(data && { data }))),
    { keepsWhenRefused }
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

test.each([
  ['nobody', false, [], 0],
  ['all', true, ['2'], 2]
])('a tick made while asking stays, and a refusal leaves %s', async (_, keeps, ticked, left) => {
  const { approver, candidates, findApprovers, approversFound, replies } = ask(keeps)
  findApprovers()
  approver.value = ['2']
  replies[0]!(people('2', '3'))
  await approversFound()
  expect(approver.value).toEqual(['2'])

  findApprovers()
  replies[1]!()
  await approversFound()
  expect(approver.value).toEqual(ticked)
  expect(candidates.value).toHaveLength(left)
})
