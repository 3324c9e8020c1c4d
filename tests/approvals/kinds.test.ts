/*
 * For each approval model, compares three places that count the same open tasks: the badge total,
 * the to-do overview and the task list. It then approves the first task and expects the badge to
 * drop by one and the task to head the history. The paths come from `kindOf`, so a model added to
 * `approvalModels` is tested without further code.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ApprovalApi } from '@/areas/approvals/deciding/api'
import { kindOf } from '@/areas/approvals/deciding/kinds'
import { approvalKindOf, approvalModels } from '@/shared/approvals/approvalKinds'
import { backend } from '../../backend/server.ts'

beforeEach(() => backend.reset())

const tasksOf = async (api: ApprovalApi, type: 'todo' | 'history') =>
  (await backend.ask('李清', `api/app/approval/${api}/myTaskList`, { type, pageNumber: '1', pageSize: '50' })).content

test.each(approvalModels)('the badge, the to-dos and the list of %s agree, also after a decision', async (model) => {
  const { api, decision } = kindOf(model)
  const count = async () => (await backend.ask('李清', 'api/app/functions/functionsApi/getWorkbenchMessageTotal', {}))[model]
  // At least one task has to be open. With four, `others` holds three: the badge reads 4 now and 3
  // after the decision.
  const [task, ...others] = await tasksOf(api, 'todo')
  expect(await count()).toBe(others.length + 1)
  const { children } = await backend.ask('李清', 'api/app/approval/commonApi/getToDoMatter', {})
  // A model marked `apart` has no entry in the overview, so both sides of the comparison are
  // undefined.
  const listed = approvalKindOf(model)?.apart ? undefined : others.length + 1
  expect(children?.find(({ approvalModel }) => approvalModel === model)?.number).toBe(listed)

  const { id, taskId } = task!
  // The decision needs the instance id, which is read from the record.
  const { instanceId } = await backend.ask('李清', `api/app/approval/${api}/get`, { id, taskId })
  const form = { approver: [], copyUser: [], taskOperate: 'YES', comment: '', taskId, instanceId } as const
  await backend.ask('李清', `api/app/approval/${decision}`, form)
  expect(await count()).toBe(others.length)
  expect((await tasksOf(api, 'history'))[0]).toMatchObject({ id, approvalStatus: 'APPROVE' })
})
