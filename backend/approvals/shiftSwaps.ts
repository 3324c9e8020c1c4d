/*
 * Handles requests to swap shifts with a colleague or to move one's own, and works out what a
 * person does on each day of a month. New swaps go to the front of the list and through the shared
 * approval course. A granted swap isn't written into the schedule: swapPartnerOn searches the list
 * and checks the status on each call. monthOf puts the result together with leave and planned
 * shifts.
 */
import { daysIn } from '../../src/core/dates.ts'
import type { CalendarDay } from '../../src/shared/duty/dayMarks'
import { approvalKind, earlier, firstApprovers, statusOf, takesPart, type Application, type Course } from './approvals.ts'
import { handlers, Refusal } from '../handlers.ts'
import { isOnLeave } from './leave.ts'
import { inDays } from '../moments.ts'
import { people, personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { schedulings, shiftsOn } from '../duty/clockIn.ts'
import { records } from '../records.ts'

interface ShiftSwap extends Application {
  /**
   * The colleague who takes over, or the applicant's own id when they only move their own shift.
   */
  toUserId: string
  /**
   * The days on which the applicant's shifts are taken over or moved away.
   */
  changeDayList: string[]
  /**
   * The days the applicant works in return, or the new days of a shift they move. With a colleague
   * it may be empty: nothing is owed then.
   */
  returnDayList: string[]
  remark: string
  /**
   * Kept as text and not put together again on reading, so it doesn't follow later changes to a
   * name.
   */
  description: string
}

/** The swap in words. */
function describe(from: Person, to: Person, changeDays: string[], returnDays: string[]): string {
  // The same person on both sides means a shift that is moved, so the second list holds its new
  // days instead of days given back.
  if (from === to) return `${from.name}将${changeDays.join('、')}的班调整到${returnDays.join('、')}`
  const inReturn = returnDays.length ? `，${from.name}于${returnDays.join('、')}还班` : ''
  return `${to.name}于${changeDays.join('、')}代${from.name}值班${inReturn}`
}

/**
 * Days are given relative to today: with [2, 3] and [8, 9] the partner takes over in two and three
 * days, and the applicant pays back in eight and nine. Negative numbers lie in the past.
 */
function swap(application: Application, partner: string, days: number[], returnDays: number[], remark = ''): ShiftSwap {
  const [from, to] = [personOf(application.steps[0]!.userId), personNamed(partner)]
  const changeDayList = days.map(inDays)
  const returnDayList = returnDays.map(inDays)
  const description = describe(from, to, changeDayList, returnDayList)
  return { ...application, toUserId: to.id, changeDayList, returnDayList, remark, description }
}

const granted: Course = [
  ['周立', 'YES'],
  ['李清', 'YES', '同意']
]

/** Newest first. */
const shiftSwaps = records(() => [
  swap(
    earlier('change', 1, '孙浩', 1.1, [['周立', 'YES', '同意'], ['李清']]),
    '何伟',
    [2, 3],
    [8, 9],
    '家里有事，已和何伟说好'
  ),
  swap(earlier('change', 2, '唐峰', 3, [['李清']]), '唐峰', [4], [6], '上午要带孩子打疫苗'),
  swap(earlier('change', 3, '王敏', 26, granted), '赵建国', [5], [7], '参加同学聚会'),
  swap(
    earlier('change', 4, '韩磊', 50, [
      ['周立', 'YES'],
      ['李清', 'NO', '当天已有两人调班']
    ]),
    '曹阳',
    [1],
    []
  ),
  swap(
    earlier('change', 5, '余娜', 74, [
      ['蒋丽娟', 'YES'],
      ['李清', 'READ']
    ]),
    '苏婷',
    [-1],
    [3]
  ),
  swap(earlier('change', 6, '赵建国', 120, granted), '王敏', [-3], [-1], '老家来人')
])

const swapApprovals = approvalKind({
  model: 'change',
  subjects: { approver: 'CHANGE', applicant: 'MY_CHANGE' },
  applications: shiftSwaps,
  // changeDays is only the number of days; the days themselves appear under two names with the
  // same content.
  detailsOf: ({ toUserId, changeDayList, returnDayList, remark, description }, from) => ({
    fromUserId: from.id,
    fromUserName: from.name,
    fromUserDeptName: from.deptName,
    toUserId,
    toUserName: personOf(toUserId).name,
    changeDays: changeDayList.length,
    changeDateList: changeDayList,
    changeDayList,
    returnDayList,
    remark,
    description
  }),
  // One agreement by a person whose leader is 1 is enough, however many days are swapped.
  endsWith: (_, { leaderId }) => leaderId === '1'
})

/** With whom the person has swapped that day. */
export function swapPartnerOn(userId: string, day: string): Person | undefined {
  // Works from both sides and for both lists: if A gives B the 3rd and returns the 8th, A gets B
  // on either day and B gets A. Somebody who moved their own shift gets themselves, which still
  // marks the day as changed. With several matches the first in the list, normally the newest,
  // wins.
  const swap = shiftSwaps.find(
    (swap) =>
      statusOf(swap) === 'APPROVE' &&
      [swap.steps[0]!.userId, swap.toUserId].includes(userId) &&
      [...swap.changeDayList, ...swap.returnDayList].includes(day)
  )
  return swap && personOf(swap.toUserId === userId ? swap.steps[0]!.userId : swap.toUserId)
}

/** What the person does on each day of a month, YYYY-MM, as far as it is planned. */
export function monthOf(person: Person, yearMonth: string): CalendarDay[] {
  // Days for which nobody has a shift planned are left out of the month, so that a day not yet
  // planned doesn't appear as a day off.
  const planned = new Set(schedulings.map(({ day }) => day))
  return daysIn(yearMonth)
    .filter((day) => planned.has(day))
    .map((day) => {
      // The order is a ranking: leave hides a swap, and a swap hides the ordinary shift. Somebody
      // on leave on a day they had also swapped is shown with 请.
      if (isOnLeave(person.id, day)) return { day, status: 'LEAVE', statusComment: '请' }
      if (swapPartnerOn(person.id, day)) return { day, status: 'CHANGE', statusComment: '调' }
      return shiftsOn(person.id, day).length
        ? { day, status: 'WORK', statusComment: '班' }
        : { day, status: 'REST', statusComment: '休' }
    })
}

/**
 * Splitting an empty text would give a list with one empty day, which describe would take for a
 * day to be returned.
 */
const listOf = (text: string) => (text ? text.split(',') : [])

export const swapOperations = handlers({
  'api/app/work/changeApi/getChangeDays': () => null,
  'api/app/work/changeApi/changeUser': ({ data: { searchText = '' }, user }) =>
    people.filter(({ deptId, name }) => deptId === user.deptId && name.includes(searchText)).map(userRefOf),
  'api/app/work/changeApi/changeDayList': ({ data: { toUserId, yearMonth }, user }) =>
    monthOf(toUserId ? personOf(toUserId) : user, yearMonth),
  'api/app/work/changeApi/getStartUserList': ({ user }) => firstApprovers(user).map(userRefOf),
  'api/app/work/changeApi/getInfo'({ data: { toUserId, changeDayList, returnDayList }, user }) {
    // There is nothing to describe before enough has been chosen. With a colleague the days to
    // hand over are enough; moving one's own shift also needs the new days.
    if (!changeDayList || (toUserId === user.id && !returnDayList)) return ''
    return describe(user, personOf(toUserId), listOf(changeDayList), listOf(returnDayList))
  },
  'api/app/work/changeApi/save'({ data: { approver, ...asked }, user, now }) {
    // Checked before apply, so that approvers aren't notified of a swap that isn't kept.
    if (!asked.changeDayList.length) throw new Refusal('请选择调班日期')
    shiftSwaps.unshift({ ...swapApprovals.apply(user, approver, now), ...asked })
    return null
  },
  'api/app/work/changeApi/list'({ data, user }) {
    // TOMY selects swaps that name the user as the one taking over, including shifts they moved
    // themselves. Undefined lets ownList fall back on its default, the user's own applications.
    const belongs = data.type === 'TOMY' ? ({ toUserId }: ShiftSwap) => toUserId === user.id : undefined
    const { content, ...totals } = swapApprovals.ownList(data, user, belongs)
    const rows = content.map(({ id, avatar, fromUserName, status, statusComment, changeDays, changeDayList }) => ({
      id,
      avatar,
      fromUserName,
      status,
      statusComment,
      changeDays,
      changeDayList
    }))
    return { ...totals, content: rows }
  },
  'api/app/work/changeApi/get': ({ data, user }) =>
    swapApprovals.ownRecord(data.id, user, (swap) => takesPart(user)(swap) || swap.toUserId === user.id),
  'api/app/approval/changeApi/myTaskList': swapApprovals.myTaskList,
  'api/app/approval/changeApi/get': swapApprovals.get,
  'api/app/approval/changeApi/findNextUsers': swapApprovals.findNextUsers,
  'api/app/approval/changeApi/changeApproval': swapApprovals.decide
})
