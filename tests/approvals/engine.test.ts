import { beforeEach, expect, test } from 'vitest'
import type { ApprovalDecision } from '@/areas/approvals/api'
import { operations } from '../../backend/operations.ts'
import { personNamed } from '../../backend/people/people.ts'
import { resetRecords } from '../../backend/records.ts'

beforeEach(resetRecords)

const callBy = (name: string) => ({ user: personNamed(name), token: '', now: new Date() })

const decide = (name: string, data: Partial<ApprovalDecision>) =>
  operations['api/app/approval/leaveApi/leaveApproval']({
    ...callBy(name),
    data: { approver: [], copyUser: [], taskOperate: 'YES', comment: '', taskId: '', instanceId: '', ...data }
  })

/** What the person finds in a list of leave requests. */
const tasksOf = (name: string, type: 'todo' | 'history' | 'copyTask') =>
  operations['api/app/approval/leaveApi/myTaskList']({
    ...callBy(name),
    data: { type, pageNumber: '1', pageSize: '50' }
  }).content

test('only the approver decides, once, and on no other application than the task belongs to', () => {
  const task = { taskId: 'leave-1-2', instanceId: 'leave-1' }
  expect(() => decide('王敏', task)).toThrow('您没有这个审批任务')
  expect(() => decide('李清', { ...task, instanceId: 'leave-2' })).toThrow('审批任务与申请不符')
  expect(tasksOf('李清', 'todo')).toHaveLength(3)

  expect(decide('李清', task)).toEqual({ nextApplyId: '2', nextTaskId: 'leave-2-1' })
  expect(() => decide('李清', { ...task, taskOperate: 'NO' })).toThrow('该申请已处理')
  expect(tasksOf('李清', 'history')[0]).toMatchObject({ id: '1', status: 'APPROVE' })
})

test('an application goes on to those named, of whom the first answer counts, and is copied', () => {
  const [director, deputy, guard] = ['沈致远', '高云山', '王敏'].map((name) => personNamed(name).id)
  decide('李清', { taskId: 'leave-3-2', instanceId: 'leave-3', approver: [director!, deputy!], copyUser: [guard!] })
  expect(tasksOf('王敏', 'copyTask')).toMatchObject([{ id: '3', status: 'ASSESSING' }])
  const [waiting] = tasksOf('高云山', 'todo')
  decide('高云山', { taskId: waiting!.taskId, instanceId: 'leave-3', taskOperate: 'NO', comment: '时间太长' })
  expect(tasksOf('沈致远', 'todo').map(({ id }) => id)).not.toContain('3')
  expect(tasksOf('王敏', 'copyTask')).toMatchObject([{ id: '3', status: 'REJECT' }])
})

test('applicants urge and withdraw what is theirs and still open', () => {
  const withdraw = (name: string, instanceId: string) =>
    operations['api/app/approval/commonApi/withdraw']({ ...callBy(name), data: { instanceId } })
  const urge = (name: string, taskId: string) =>
    operations['api/app/approval/commonApi/urging']({ ...callBy(name), data: { taskId } })

  urge('王敏', 'leave-1-2')
  expect(() => urge('赵建国', 'leave-1-2')).toThrow()
  expect(() => withdraw('李清', 'leave-1')).toThrow()
  withdraw('王敏', 'leave-1')
  expect(() => withdraw('王敏', 'leave-1')).toThrow('该申请已审批完成')
  expect(() => decide('李清', { taskId: 'leave-1-2', instanceId: 'leave-1' })).toThrow('该申请已处理')
  expect(tasksOf('李清', 'todo')).toHaveLength(2)
})
