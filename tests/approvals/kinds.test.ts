import { beforeEach, expect, test } from 'vitest'
import type { ApprovalApi } from '@/areas/approvals/deciding/api'
import type { CounterKey } from '@/core/operations'
import { backend } from '../../backend/server.ts'

beforeEach(() => backend.reset())

const kinds: [counter: CounterKey, api: ApprovalApi, decision: string][] = [
  ['workOrder', 'workOrderApi', 'workOrderApproval'],
  ['scheduling', 'schedulingApi', 'changeApproval'],
  ['materialApply', 'materialApplyApi', 'materialApplyApproval'],
  ['materialTemporaryApply', 'materialTemporaryApplyApi', 'materialApplyApproval'],
  ['materialSparePartApply', 'materialSparePartApi', 'materialSparePartApplyApproval'],
  ['notice', 'rectificationNoticeApi', 'workOrderApproval'],
  ['repairCheck', 'repairCheckApi', 'approval']
]

const tasksOf = async (api: ApprovalApi, type: 'todo' | 'history') =>
  (await backend.ask('李清', `api/app/approval/${api}/myTaskList`, { type, pageNumber: '1', pageSize: '50' })).content

test.each(kinds)('the badge, the to-dos and the list of %s agree, also after a decision', async (counter, api, decision) => {
  const count = async () => (await backend.ask('李清', 'api/app/functions/functionsApi/getWorkbenchMessageTotal', {}))[counter]
  const [task, ...others] = await tasksOf(api, 'todo')
  expect(await count()).toBe(others.length + 1)
  const { children } = await backend.ask('李清', 'api/app/approval/commonApi/getToDoMatter', {})
  // These two are found through their own function alone.
  const listed = ['workOrder', 'scheduling'].includes(counter) ? undefined : others.length + 1
  expect(children?.find(({ approvalModel }) => approvalModel === counter)?.number).toBe(listed)

  const { id, taskId } = task!
  const { instanceId } = await backend.ask('李清', `api/app/approval/${api}/get`, { id, taskId })
  const form = { approver: [], copyUser: [], taskOperate: 'YES', comment: '', taskId, instanceId } as const
  await backend.ask('李清', `api/app/approval/${api}/${decision}` as 'api/app/approval/repairCheckApi/approval', form)
  expect(await count()).toBe(others.length)
  expect((await tasksOf(api, 'history'))[0]).toMatchObject({ id, approvalStatus: 'APPROVE' })
})
