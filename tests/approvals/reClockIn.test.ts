/*
 * Follows a request for a missed clock-in through the back end alone, without pages. The main test
 * reads calendar, attendance and day log of the same day before and after an approval, so that
 * they cannot drift apart. The table at the end holds requests that must be refused.
 */
import { beforeEach, expect, test } from 'vitest'
import { inDays } from '../../backend/moments.ts'
import { personNamed } from '../../backend/people/people.ts'
import { lastShiftOf } from '../../backend/duty/clockIn.ts'
import { backend } from '../../backend/server.ts'

beforeEach(() => backend.reset())

const request = { repairType: '1', repairReasonId: '1', otherReason: '', approver: [personNamed('李清').id] }
/**
 * `other` is spread last, so a case can spoil one field of a request that is otherwise valid.
 */
const apply = (repairDays: string, other = {}) =>
  backend.ask('王敏', 'api/app/work/repairCheckApi/save', { ...request, repairDays, ...other })

test('a forgotten day that is approved is good in every calendar and count', async () => {
  const { day } = lastShiftOf(personNamed('王敏').id)!
  // The first seven characters are year and month: 2024-03-05 gives 2024-03.
  const month = day.slice(0, 7)
  // Undefined means that the month's data has no entry for the day, which is how a good day looks.
  const markOf = async () =>
    (await backend.ask('王敏', 'api/app/work/repairCheckApi/getMonthData', { month })).find((other) => other.day === day)
  const attendance = async () => {
    const { absenteeismNum, workAttendance } = await backend.ask(
      '王敏',
      'api/app/work/workAttendanceLog/getAttendanceLogByMonth',
      {
        month
      }
    )
    return { absenteeismNum, status: workAttendance.find(({ date }) => date === day)?.status }
  }
  // Has to be read before the request is approved, because the count is later compared with this
  // one.
  const before = await attendance()
  expect(before.status).toBe('ABSENTEEISM')
  expect(await markOf()).toMatchObject({ statusComment: '缺卡' })

  await apply(day)
  const page = { type: 'todo', pageNumber: '1', pageSize: '10' } as const
  const { content } = await backend.ask('李清', 'api/app/approval/repairCheckApi/myTaskList', page)
  // The new request is expected at the head of the list. Comparing `repairDays` makes sure of that
  // before its id is used to build the instance id.
  const { id, taskId, repairDays } = content[0]!
  expect(repairDays).toBe(day)
  const form = { approver: [], copyUser: [], taskOperate: 'YES', comment: '', taskId, instanceId: `repairCheck-${id}` } as const
  await backend.ask('李清', 'api/app/approval/repairCheckApi/approval', form)

  // Exactly one absence fewer: the other days of the month keep their state.
  expect(await attendance()).toEqual({ absenteeismNum: before.absenteeismNum - 1, status: 'NORMAL' })
  expect(await markOf()).toBeUndefined()
  const { clockInList, isRepairCheck } = await backend.ask('王敏', 'api/app/work/workAttendanceLog/getAttendanceLogByDay', {
    day
  })
  // The approval supplies both ends of the shift, so nothing is left to repair on that day.
  expect(clockInList.map(({ clockInType }) => clockInType)).toEqual(['IN', 'OUT'])
  expect(isRepairCheck).toBe(false)
  // Whether the user is at work now is another matter.
  expect(await backend.ask('王敏', 'api/app/work/clockInApi/getClockInType', {})).toMatchObject({ clockInType: 'IN' })
})

// Each row breaks one rule. Yesterday is a day that may be asked for, so the last two rows fail
// for their reason and approver alone.
test.each([
  ['a day to come', inDays(1), {}],
  ['no day', '', {}],
  ['no reason', inDays(-1), { repairReasonId: '' }],
  ['nobody to decide', inDays(-1), { approver: [] }]
])('%s is refused', async (_, days, other) => {
  await expect(apply(days, other)).rejects.toThrow('请选择')
})
