/*
 * Lets people ask for forgotten clock-ins to count and corrects their attendance once that is
 * granted. save checks the request and puts it at the front of the list, and the shared approval
 * course calls grant after the deciding agreement. Unlike leave, which is looked up in its list, a
 * granted request acts by handing each day to makeGood. The month's data come from attendanceOn,
 * not from the applications.
 */
import type { AttendanceDayStatus } from '../../src/areas/duty/clockIn/api'
import { daysIn, dayText } from '../../src/core/dates.ts'
import type { CalendarDay } from '../../src/shared/duty/dayMarks'
import { approvalKind, earlier, firstApprovers, statusOf, type Application, type Course } from './approvals.ts'
import { handlers, Refusal } from '../handlers.ts'
import { personNamed, userRefOf } from '../people/people.ts'
import { attendanceOn, lastShiftOf, makeGood } from '../duty/clockIn.ts'
import { records } from '../records.ts'
import { getNow } from '../moments.ts'

/**
 * Values are positions counted from 1, so the second reason is '2'. Applications store these
 * values: moving a text or inserting one before others would change what existing applications
 * say.
 */
const options = (...texts: string[]) => texts.map((text, index) => ({ value: String(index + 1), text }))

const types = options('忘记打卡', '设备故障', '外勤公出')
const reasons = options('忘记打卡', '手机没电或没有信号', '定位不准，打不了卡', '外出办事，来不及打卡')

/**
 * An unknown value gives an empty text, which save uses to recognise a reason that isn't in the
 * list.
 */
const textOf = (list: typeof types, value: string) => list.find((option) => option.value === value)?.text ?? ''

interface ReClockIn extends Application {
  days: string[]
  repairType: string
  repairReasonId: string
  otherReason: string
}

/** Somebody who has forgotten to clock in for their last shift asks for it to count. */
function forgotten(id: number, name: string, hours: number, course: Course, reason: string, otherReason = ''): ReClockIn {
  // Somebody without a last shift gets an application with no days, and granting that changes
  // nothing.
  const day = lastShiftOf(personNamed(name).id)?.day
  return {
    ...earlier('repairCheck', id, name, hours, course),
    days: day ? [day] : [],
    repairType: reason,
    repairReasonId: reason,
    otherReason
  }
}

/** Newest first. */
const reClockIns = records(() => {
  const asked = [
    forgotten(1, '孙浩', 1.6, [['周立', 'YES', '情况属实'], ['李清']], '1', '交接班时直接去了西线步道，忘了打卡。'),
    forgotten(2, '何伟', 2.2, [['李清']], '2'),
    forgotten(
      3,
      '韩磊',
      4,
      [
        ['周立', 'YES'],
        ['李清', 'YES', '同意']
      ],
      '3'
    )
  ]
  // Prepared applications never pass through decide, so the effect of those already approved has
  // to be brought about here. That is only the third: the first two still wait for an answer.
  for (const application of asked.filter((asked) => statusOf(asked) === 'APPROVE')) grant(application, getNow())
  return asked
})

function grant({ steps, days }: ReClockIn, now: Date) {
  // The applicant is taken from the first step. An exception on one day would leave the days
  // before it already made good.
  for (const day of days) makeGood(steps[0]!.userId, day, now)
}

const reClockInApprovals = approvalKind({
  model: 'repairCheck',
  subjects: { approver: 'REPAIR_CHECK', applicant: 'REPAIR_CHECK' },
  applications: reClockIns,
  // day is when the request was made, while repairDays are the days it is about, joined by commas
  // as save receives them.
  detailsOf: ({ days, repairType, repairReasonId, otherReason, createTime }, { name }) => ({
    repairType,
    repairReasonId,
    otherReason,
    userName: name,
    day: createTime.slice(0, 10),
    repairDays: days.join(),
    repairDaysNum: days.length,
    repairTypeComment: textOf(types, repairType),
    repairReasonName: textOf(reasons, repairReasonId)
  }),
  // The number of days plays no part, unlike with leave: the agreement of anybody whose leader is
  // person 1 settles it.
  endsWith: (_, { leaderId }) => leaderId === '1',
  onGranted: grant
})

/** A day that went well says nothing. */
const marks: Record<AttendanceDayStatus, CalendarDay['status'] | undefined> = {
  ABSENTEEISM: 'WORK',
  BE_LATE: 'BELATE',
  EARLY_OUT: 'EARLYOUT',
  LEAVE: 'LEAVE',
  TEMPORARILY_TRANSFER: 'CHANGE',
  NORMAL: undefined
}

export const reClockInOperations = handlers({
  'api/app/work/repairCheckApi/getMonthData'({ data: { month }, user, now }) {
    // flatMap drops days that yield an empty list, here those without attendance and those whose
    // status has no mark, such as NORMAL.
    return daysIn(month).flatMap((day) => {
      const attendance = attendanceOn(user, day, now)
      const status = attendance && marks[attendance.status]
      return status ? { day, status, statusComment: attendance.info } : []
    })
  },
  'api/app/work/repairCheckApi/repairType': () => types,
  'api/app/work/repairCheckApi/repairReason': () => reasons,
  'api/app/work/repairCheckApi/getStartUserList': ({ user }) => firstApprovers(user).map(userRefOf),
  'api/app/work/repairCheckApi/save'({ data, user, now }) {
    // Splitting an empty text gives one empty entry, which would pass for a chosen day if it
    // weren't filtered out.
    const days = data.repairDays.split(',').filter(Boolean)
    // Compares days as text, which works as long as both are YYYY-MM-DD. Today may be chosen,
    // tomorrow may not, and a single future day refuses the whole request.
    if (!days.length || days.some((day) => day > dayText(now))) throw new Refusal('请选择需要补卡的日期！')
    const { repairType, repairReasonId, otherReason } = data
    // Like the check of the days, this has to precede apply, which sends notices to the approvers.
    if (!textOf(reasons, repairReasonId)) throw new Refusal('请选择补卡事由！')
    const application = reClockInApprovals.apply(user, data.approver, now)
    reClockIns.unshift({ ...application, days, repairType, repairReasonId, otherReason })
    return null
  },
  'api/app/work/repairCheckApi/list': ({ data, user }) => reClockInApprovals.ownList(data, user),
  'api/app/work/repairCheckApi/get': ({ data, user }) => reClockInApprovals.ownRecord(data.id, user),
  'api/app/approval/repairCheckApi/myTaskList': reClockInApprovals.myTaskList,
  'api/app/approval/repairCheckApi/get': reClockInApprovals.get,
  'api/app/approval/repairCheckApi/findNextUsers': reClockInApprovals.findNextUsers,
  'api/app/approval/repairCheckApi/approval': reClockInApprovals.decide
})
