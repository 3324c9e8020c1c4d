/*
 * Plays the approval of leave requests through by asking the test back end directly, without any
 * page. A test acts as several people in turn: one decides, urges or withdraws with a task id and
 * an instance id, then the lists of the others show what has moved. All tests share one back end,
 * which is reset before each of them, so the ids and list lengths they expect hold for its
 * starting state and for the steps of that one test.
 */
import { beforeEach, expect, test } from 'vitest'
import type { ApprovalDecision } from '@/areas/approvals/deciding/api'
import { personNamed } from '../../backend/people/people.ts'
import { backend } from '../../backend/server.ts'

beforeEach(() => backend.reset())

/**
 * The defaults approve with nobody named to go on to. `data` is spread last, so a test states just
 * the fields that matter to it.
 */
const decide = (name: string, data: Partial<ApprovalDecision>) =>
  backend.ask(name, 'api/app/approval/leaveApi/leaveApproval', {
    approver: [],
    copyUser: [],
    taskOperate: 'YES',
    comment: '',
    taskId: '',
    instanceId: '',
    ...data
  })

/** What the person finds in a list of leave requests. */
async function tasksOf(name: string, type: 'todo' | 'history' | 'copyTask') {
  // A length counts the whole list only while that fits on one page of fifty.
  const page = { type, pageNumber: '1', pageSize: '50' } as const
  return (await backend.ask(name, 'api/app/approval/leaveApi/myTaskList', page)).content
}

test('only the approver decides, once, and on no other application than the task belongs to', async () => {
  const task = { taskId: 'leave-1-2', instanceId: 'leave-1' }
  await expect(decide('王敏', task)).rejects.toThrow('您没有这个审批任务')
  await expect(decide('李清', { ...task, instanceId: 'leave-2' })).rejects.toThrow('已有变动，请看最新内容')
  // Neither refused attempt may use the task up, so all three are still to do.
  expect(await tasksOf('李清', 'todo')).toHaveLength(3)

  // The reply to a decision names the task to go on with, here the one of application 2.
  expect(await decide('李清', task)).toEqual({ nextApplyId: '2', nextTaskId: 'leave-2-1' })
  // The opposite answer comes too late: the first decision stands, as the history shows.
  await expect(decide('李清', { ...task, taskOperate: 'NO' })).rejects.toThrow('已有同事审批')
  expect((await tasksOf('李清', 'history'))[0]).toMatchObject({ id: '1', status: 'APPROVE' })
})

test('an application goes on to those named, of whom the first answer counts, and is copied', async () => {
  const [director, deputy, guard] = ['沈致远', '高云山', '王敏'].map((name) => personNamed(name).id)
  await decide('李清', { taskId: 'leave-3-2', instanceId: 'leave-3', approver: [director!, deputy!], copyUser: [guard!] })
  // An approval that names further approvers leaves the request open, hence ASSESSING and not
  // APPROVE.
  expect(await tasksOf('王敏', 'copyTask')).toMatchObject([{ id: '3', status: 'ASSESSING' }])
  const [waiting] = await tasksOf('高云山', 'todo')
  await decide('高云山', { taskId: waiting!.taskId, instanceId: 'leave-3', taskOperate: 'NO', comment: '时间太长' })
  // One of the two has rejected, so the other's task must be gone as well.
  expect((await tasksOf('沈致远', 'todo')).map(({ id }) => id)).not.toContain('3')
  expect(await tasksOf('王敏', 'copyTask')).toMatchObject([{ id: '3', status: 'REJECT' }])
})

test('applicants urge and withdraw what is theirs and still open', async () => {
  const withdraw = (name: string, instanceId: string) =>
    backend.ask(name, 'api/app/approval/commonApi/withdraw', { instanceId })
  const urge = (name: string, taskId: string) => backend.ask(name, 'api/app/approval/commonApi/urging', { taskId })

  await urge('王敏', 'leave-1-2')
  // This person did not file the request. The approver below may not withdraw it either.
  await expect(urge('赵建国', 'leave-1-2')).rejects.toThrow()
  await expect(withdraw('李清', 'leave-1')).rejects.toThrow()
  await withdraw('王敏', 'leave-1')
  await expect(withdraw('王敏', 'leave-1')).rejects.toThrow('已有变动，请看最新内容')
  await expect(decide('李清', { taskId: 'leave-1-2', instanceId: 'leave-1' })).rejects.toThrow('申请人已撤回')
  expect(await tasksOf('李清', 'todo')).toHaveLength(2)
})

test('a notice leads to the record that was decided', async () => {
  await decide('李清', { taskId: 'leave-1-2', instanceId: 'leave-1' })
  const newest = { type: 'WORK', pageNumber: '1', pageSize: '1' } as const
  // With a page size of 1 this holds just the newest notice, and its `applyId` is the id of the
  // record, not of the task.
  expect((await backend.ask('王敏', 'api/app/system/message/getNotification', newest)).content).toMatchObject([
    { content: '您的请假申请已通过', subType: 'MY_LEAVE', applyId: '1' }
  ])
})
