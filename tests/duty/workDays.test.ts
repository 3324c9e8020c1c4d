/*
 * Checks that the test back end gives matching duty figures, whichever endpoint is asked and
 * whoever asks. The tests change the shared `punches` array directly or read `signIns`, then put
 * their questions through `backend.ask` as the guard 王敏 or as 李清, who sees the guard in the
 * statistics. What is pushed into the arrays has to be there before the question is asked, as the
 * answers are expected to reflect it. `told` collects one day from four endpoints, so a single
 * comparison covers them all.
 */
import { beforeEach, expect, test } from 'vitest'
import { lastShiftOf, punches, shiftsOn } from '../../backend/duty/clockIn.ts'
import { signIns } from '../../backend/duty/signIn.ts'
import { inDays } from '../../backend/moments.ts'
import { personNamed } from '../../backend/people/people.ts'
import { backend } from '../../backend/server.ts'

// The tests push and splice into arrays that they share, so without this the punches of one test
// would count in the next.
beforeEach(() => backend.reset())

/**
 * Looked up once, outside the tests, so its id and deptId must still hold after each reset.
 */
const guard = personNamed('王敏')

/** What each page says of a day of the guard's. */
async function told(day: string) {
  const month = day.slice(0, 7)
  // Looks for the date among all the values of an entry, whatever its field is called, so one
  // helper serves three lists. A day that is missing gives undefined, which then fails the
  // comparison.
  const dayIn = <Day extends object>(days: Day[]) => days.find((other) => Object.values(other).includes(day))
  const { workAttendance } = await backend.ask('王敏', 'api/app/work/workAttendanceLog/getAttendanceLogByMonth', { month })
  const toMakeGood = await backend.ask('王敏', 'api/app/work/repairCheckApi/getMonthData', { month })
  // The list comes in pages, and the guard has to be among the first 50 to be found.
  const list = { deptId: guard.deptId, day, pageNumber: '1', pageSize: '50', type: 'SCHEDULING' } as const
  const { content } = await backend.ask('李清', 'api/app/statistics/workStatisticsApi/attendanceUserList', list)
  const ofGuard = content.find(({ name }) => name === '王敏')
  const question = { userId: guard.id, yearMonth: month }
  const seenByManager = await backend.ask('李清', 'api/app/statistics/statisticsCommonApi/getMonthData', question)
  return [
    dayIn(workAttendance)?.info,
    dayIn(toMakeGood)?.statusComment,
    ofGuard?.clockInStatusCommon[0],
    dayIn(seenByManager)?.statusComment
  ]
}

test('a day is the same in the calendars of whoever worked and in the figures of their manager', async () => {
  const { id, day } = lastShiftOf(guard.id)!
  expect(await told(day)).toEqual(Array(4).fill('缺卡'))
  // Takes the first punch of the shift. A copy of it keeps the user, the day and the shift, and
  // goes in right before it, so that the added clock-in comes first in the array.
  const [left] = punches.filter(({ schedulingId }) => schedulingId === id)
  punches.splice(punches.indexOf(left!), 0, {
    ...left!,
    id: 'late',
    clockInType: 'IN',
    time: '14:00:00',
    verdict: 'ABSENTEEISM'
  })
  expect(await told(day)).toEqual(Array(4).fill('旷工'))
})

test('a month has as many days late and early for whoever worked as for their manager', async () => {
  // The month is cut from yesterday's date and not from today's, so on the first of a month both
  // sides are asked about the month before.
  const day = inDays(-1)
  const month = day.slice(0, 7)
  const punch = { ...punches[0]!, userId: guard.id, day, verdict: 'BELATE' } as const
  punches.push({ ...punch, id: 'late', clockInType: 'IN' }, { ...punch, id: 'early', clockInType: 'OUT', verdict: 'EARLYOUT' })
  const own = await backend.ask('王敏', 'api/app/work/workAttendanceLog/getAttendanceLogByMonth', { month })
  const question = { userId: guard.id, yearMonth: month }
  const seen = await backend.ask('李清', 'api/app/statistics/statisticsCommonApi/calendarMonthUserVo', question)
  expect(own).toMatchObject({ beLate: seen.belateDay, earlyOut: seen.earlyoutDay })
  // Two zeros would be equal as well, so the smaller of the two figures must be above zero.
  expect(Math.min(own.beLate, own.earlyOut)).toBeGreaterThan(0)
})

test('a swap that was approved stands in the own schedule, too', async () => {
  const day = inDays(5)
  const question = { yearMonth: day.slice(0, 7), userId: '' }
  const days = await backend.ask('王敏', 'api/app/user/myCenterApi/myScheduling', question)
  expect(days.find((other) => other.day === day)).toMatchObject({ status: 'CHANGE' })
})

test('who has come in the morning isn’t there in the evening yet', async () => {
  const [morning, evening] = shiftsOn(guard.id, inDays(0))
  // Only the morning shift gets a punch, through its schedulingId. The evening shift of the same
  // guard on the same day must stay without one.
  punches.push({ ...punches[0]!, id: 'morning', userId: guard.id, day: inDays(0), schedulingId: morning!.id })
  const ofDay = { deptId: guard.deptId, day: inDays(0) }
  const stateIn = async (planId: string) => {
    const [plan] = await backend.ask('李清', 'api/app/statistics/clockInApi/getGroupPlan', { ...ofDay, planId })
    return plan?.list.find(({ id }) => id === guard.id)?.clockInStatus
  }
  expect([await stateIn(morning!.shift.name), await stateIn(evening!.shift.name)]).toEqual([true, false])
})

test('the break between two shifts is no work', async () => {
  // The time doubles as the id, which works because the four times differ.
  const at = (clockInType: 'IN' | 'OUT', time: string) =>
    punches.push({ ...punches[0]!, id: time, userId: guard.id, day: inDays(-70), clockInType, time })
  for (const [start, end] of [
    ['08:30:10', '16:30:50'],
    ['18:00:00', '22:05:00']
  ] as const) {
    at('IN', start)
    at('OUT', end)
  }
  const { workTime } = await backend.ask('王敏', 'api/app/work/workAttendanceLog/getAttendanceLogByDay', { day: inDays(-70) })
  // The shifts last 8:00:40 and 4:05:00, together 12:05:40, and the seconds are dropped from the
  // text. Counted from the first punch to the last, it would be 13:34:50.
  expect(workTime).toBe('工作12小时5分钟')
})

test('nobody is at a post before they have clocked in, or on a day off', () => {
  const isAtWork = ({ userId, day, time }: (typeof signIns)[number]) => {
    const made = punches.filter((punch) => punch.userId === userId && punch.day === day)
    // A clock-in must be earlier than the sign-in, and a clock-out must not be. At 10:00:00, a
    // clock-in at 08:30:10 and a clock-out at 16:30:50 both pass. `every` is true of an empty
    // list, so a day without punches has to be ruled out first.
    return made.length > 0 && made.every((punch) => punch.time < time === (punch.clockInType === 'IN'))
  }
  // With few or no sign-ins the next check would pass without having proved much.
  expect(signIns.length).toBeGreaterThan(100)
  expect(signIns.filter((signIn) => !isAtWork(signIn))).toEqual([])
})
