/*
 * Puts the back end's rules for rectification notices to the test by asking it directly in the
 * name of a person, without a browser. One test takes notice 1 from unanswered through its reply
 * and approval to the archive; the other checks which states each filter lets through.
 */
import { beforeEach, expect, test } from 'vitest'
import { personNamed } from '../../backend/people/people.ts'
import { backend } from '../../backend/server.ts'

// The first test changes notice 1 for good, and the filters count on the states the data begins
// with.
beforeEach(() => backend.reset())

const inspectApi = 'api/app/inspect/inspectRectificationNoticeApi'
/**
 * With 50 to a page, the results of a filter aren't cut short at the usual 10.
 */
const list = (wanted: object) => backend.ask('李清', `${inspectApi}/list`, { pageNumber: '1', pageSize: '50', ...wanted })
const statusOf = async (id: string) => (await backend.ask('李清', `${inspectApi}/getNotice`, { id })).noticeStatus

test('a notice is answered by whoever is responsible, and archived once that is approved', async () => {
  const answer = (name: string, content = '已加固') =>
    backend.ask(name, `${inspectApi}/reply`, { noticeId: '1', content, image: '' })
  expect(await statusOf('1')).toBe('NOT_REPLY')
  await expect(answer('周立')).rejects.toThrow()
  await expect(answer('李清', ' ')).rejects.toThrow('回复内容不能为空')
  await answer('李清')
  expect(await statusOf('1')).toBe('REPLIED')

  const submission = { applyId: '1', approver: [personNamed('林静').id], approvalContent: '护栏已换新' }
  const submit = () => backend.ask('李清', 'api/app/inspect/rectificationNoticeApi/submitApproval', submission)
  await submit()
  // While the first submission awaits its decision, a second one for the same notice is turned
  // down.
  await expect(submit()).rejects.toThrow()
  const page = { type: 'todo', pageNumber: '1', pageSize: '10' } as const
  const { content } = await backend.ask('林静', 'api/app/approval/rectificationNoticeApi/myTaskList', page)
  expect(content).toMatchObject([{ createUserName: '李清', approvalContent: '护栏已换新', approvalStatus: 'ASSESSING' }])
  const { id, taskId } = content[0]!
  const form = { approver: [], copyUser: [], taskOperate: 'YES', comment: '', taskId, instanceId: `notice-${id}` } as const
  await backend.ask('林静', 'api/app/approval/rectificationNoticeApi/workOrderApproval', form)
  expect(await statusOf('1')).toBe('ARCHIVE')
  await expect(answer('李清')).rejects.toThrow('该通知书已归档')
})

// The filters for replies take in overdue notices too. Comparing sets means that each state named
// must turn up and no other may, however many notices there are.
test.each([
  [{ replyStatus: '待回复' }, ['待回复', '超期未回复']],
  [{ replyStatus: '已回复' }, ['已回复', '超期已回复']],
  [{ replyStatus: '已存档' }, ['已存档']],
  [{ keyWord: '护栏' }, ['待回复']]
])('the filter %j finds what it names', async (wanted, states) => {
  expect(new Set((await list(wanted)).map(({ status }) => status))).toEqual(new Set(states))
})
