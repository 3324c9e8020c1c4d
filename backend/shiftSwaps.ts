/*
 * Holds the applications for swapping shifts and offers them as one kind of approval, under the
 * model change. Each seed is an application from earlier, which swap completes with the partner,
 * the days and a sentence that describes it. approvalKind takes these and the functions that are
 * particular to swaps, and the operations hand on its methods as they are.
 */
import { dayText } from '../src/core/dates.ts'
import type { Path } from '../src/core/operations'
import { approvalKind, earlier, type Application, type Course } from './approvals.ts'
import type { Handlers } from './handlers.ts'
import { personNamed, personOf, type Person } from './people.ts'
import { dayAt, records } from './records.ts'

interface ShiftSwap extends Application {
  toUserId: string
  changeDayList: string[]
  returnDayList: string[]
  remark: string
  description: string
}

/** The swap in words. */
function describe(from: Person, to: Person, changeDays: string[], returnDays: string[]): string {
  // People can also move a shift of their own, as 唐峰 does in the seeds. Objects are compared here,
  // so personOf and personNamed have to give the same one for the same person.
  if (from === to) return `${from.name}将${changeDays.join('、')}的班调整到${returnDays.join('、')}`
  // Without days to give back, as when 曹阳 stands in for 韩磊, this half of the sentence is left out.
  const inReturn = returnDays.length ? `，${from.name}于${returnDays.join('、')}还班` : ''
  return `${to.name}于${changeDays.join('、')}代${from.name}值班${inReturn}`
}

function swap(application: Application, partner: string, days: number[], returnDays: number[], remark = ''): ShiftSwap {
  // The first step belongs to the person who applies, so an application needs at least one.
  const [from, to] = [personOf(application.steps[0]!.userId), personNamed(partner)]
  const changeDayList = days.map((day) => dayText(dayAt(day)))
  const returnDayList = returnDays.map((day) => dayText(dayAt(day)))
  const description = describe(from, to, changeDayList, returnDayList)
  return { ...application, toUserId: to.id, changeDayList, returnDayList, remark, description }
}

const granted: Course = [
  ['周立', 'YES'],
  ['李清', 'YES', '同意']
]

/** Newest first. */
const shiftSwaps = records(() => [
  swap(earlier('change', 1, '孙浩', 1.1, [['周立', 'YES', '同意'], ['李清']]), '何伟', [2, 3], [8, 9], '家里有事，已和何伟说好'),
  swap(earlier('change', 2, '唐峰', 3, [['李清']]), '唐峰', [4], [6], '上午要带孩子打疫苗'),
  swap(earlier('change', 3, '王敏', 26, granted), '赵建国', [5], [7], '参加同学聚会'),
  swap(earlier('change', 4, '韩磊', 50, [['周立', 'YES'], ['李清', 'NO', '当天已有两人调班']]), '曹阳', [1], []),
  swap(earlier('change', 5, '余娜', 74, [['蒋丽娟', 'YES'], ['李清', 'READ']]), '苏婷', [-1], [3]),
  swap(earlier('change', 6, '赵建国', 120, granted), '王敏', [-3], [-1], '老家来人')
])

const swapApprovals = approvalKind({
  model: 'change',
  name: '调班',
  applications: shiftSwaps,
  // The partner's name is looked up when details are asked for, whereas description keeps the
  // words from when the swap was made.
  detailsOf: ({ toUserId, changeDayList, returnDayList, remark, description }, from) => ({
    fromUserId: from.id,
    fromUserName: from.name,
    fromUserDeptName: from.deptName,
    toUserId,
    toUserName: personOf(toUserId).name,
    changeDays: changeDayList.length,
    changeDateList: changeDayList,
    returnDayList,
    remark,
    description
  }),
  endsWith: (_, { leaderId }) => leaderId === '1'
})

export const swapOperations: Handlers<Extract<Path, `api/app/approval/changeApi/${string}`>> = {
  'api/app/approval/changeApi/myTaskList': swapApprovals.myTaskList,
  'api/app/approval/changeApi/get': swapApprovals.get,
  'api/app/approval/changeApi/findNextUsers': swapApprovals.findNextUsers,
  'api/app/approval/changeApi/changeApproval': swapApprovals.decide
}
