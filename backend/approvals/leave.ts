/*
 * Keeps applications for leave, takes them through the shared approval course and tells who is
 * away on a given day. The list begins with prepared applications, and save puts new ones in
 * front. leaveOn reads this same list and works out the status from the steps, so leave counts as
 * soon as the last approver agrees, with nothing further to update.
 */
import type { LeaveType } from '../../src/areas/approvals/leave/api'
import { approvalKind, earlier, firstApprovers, statusOf, takeBack, type Application, type Course } from './approvals.ts'
import { handlers, Refusal } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { userRefOf } from '../people/people.ts'
import { records } from '../records.ts'

/**
 * The unit is more than a label: leaveOn only regards leave by the day, and endsWith treats leave
 * by the hour as short.
 */
const byDay = { leaveUnit: 'DAY', leaveUnitComment: '按天请假' } as const
const byHour = { leaveUnit: 'HOUR', leaveUnitComment: '按小时请假' } as const

const leaveTypes: LeaveType[] = [
  { id: '1', name: '年假', ...byDay },
  { id: '2', name: '事假', ...byHour },
  { id: '3', name: '病假', ...byDay },
  { id: '4', name: '婚假', ...byDay },
  { id: '5', name: '产假', ...byDay },
  { id: '6', name: '调休', ...byHour }
]

interface Leave extends Application {
  leaveTypeId: string
  /**
   * Starts with the day in ten characters. Leave by the hour has a time after it, which leaveOn
   * cuts off.
   */
  startTime: string
  endTime: string
  /**
   * Counts days or hours, depending on the type: 13:30 to 17:30 is 4, two whole days are 2. It may
   * be text, hence the conversion in endsWith.
   */
  duration: number | string
  reason: string
  image: string
}

/**
 * Relies on the id being known: save refuses others, and the prepared applications take theirs
 * from the same list.
 */
const typeOf = ({ leaveTypeId }: Leave) => leaveTypes.find(({ id }) => id === leaveTypeId)!

function leave(
  application: Application,
  type: string,
  [startTime, endTime]: [start: string, end: string],
  duration: number,
  reason: string
): Leave {
  // The name has to match one in leaveTypes exactly, or reading the id throws while the list is
  // being built.
  const leaveTypeId = leaveTypes.find(({ name }) => name === type)!.id
  return { ...application, leaveTypeId, startTime, endTime, duration, reason, image: '' }
}

const granted: Course = [
  ['周立', 'YES', '同意'],
  ['李清', 'YES', '情况属实，同意']
]

/** Two days of leave in each of the past weeks. */
const taken: [applicant: string, type: string, reason: string, course?: Course][] = [
  ['孙浩', '病假', '感冒发烧，医生建议休息'],
  ['何伟', '年假', '孩子开学，送他去学校'],
  [
    '罗志刚',
    '年假',
    '家里装修，需要在场',
    [
      ['周立', 'YES'],
      ['李清', 'NO', '当天有大型活动，请改期']
    ]
  ],
  ['王敏', '年假', '参加妹妹的婚礼'],
  ['唐峰', '病假', '牙科手术后休息'],
  ['韩磊', '年假', '回家收稻子'],
  [
    '余娜',
    '病假',
    '急性肠胃炎',
    [
      ['蒋丽娟', 'YES', '好好休息'],
      ['李清', 'READ']
    ]
  ],
  ['曹阳', '年假', '陪父亲去省城看病'],
  ['王敏', '病假', '扭伤脚踝', [['周立', 'NO', '请补交医院证明']]],
  ['邓军', '年假', '搬家'],
  ['彭勇', '病假', '重感冒'],
  [
    '金大勇',
    '年假',
    '带孩子参加比赛',
    [
      ['程建军', 'YES'],
      ['李清', 'READ']
    ]
  ],
  ['谢琳', '年假', '家人来访'],
  ['马国强', '年假', '考驾照'],
  ['李清', '年假', '体检', [['高云山', 'YES', '同意']]]
]

/** Newest first. */
const leaves = records(() => [
  leave(
    earlier('leave', 1, '王敏', 0.8, [['周立', 'YES', '同意'], ['李清']]),
    '年假',
    [inDays(1), inDays(2)],
    2,
    '回老家陪父母，班已和赵建国调好，北门早班有人接。'
  ),
  leave(
    earlier('leave', 2, '赵建国', 1.4, [['李清']]),
    '事假',
    [`${inDays(0)} 13:30`, `${inDays(0)} 17:30`],
    4,
    '参加孩子的家长会'
  ),
  leave(
    earlier('leave', 3, '陈晓芸', 2, [['周立', 'YES', '恭喜！'], ['李清']]),
    '婚假',
    [inDays(6), inDays(15)],
    10,
    '婚礼定在下周末，回老家办酒席。岗位由彭勇和邓军轮流顶替，交接已安排好。'
  ),
  leave(earlier('leave', 4, '李清', 5, [['沈致远']]), '年假', [inDays(9), inDays(9)], 1, '办理房产手续'),
  leave(takeBack(earlier('leave', 5, '王敏', 30, [['周立']])), '年假', [inDays(3), inDays(3)], 1, '朋友来访'),
  ...taken.map(([applicant, type, reason, course = granted], index) =>
    leave(
      earlier('leave', index + 6, applicant, 168 * index + 75, course),
      type,
      [inDays(-7 * index - 2), inDays(-7 * index - 1)],
      2,
      reason
    )
  )
])

/** What kind of leave the person has been granted for the whole day. */
export function leaveOn(userId: string, day: string): LeaveType | undefined {
  // Days written as YYYY-MM-DD sort as text just as they do as dates, and both ends are included:
  // leave from the 3rd to the 5th covers the 5th but not the 6th. Applications still being
  // assessed don't count.
  const granted = leaves.find(
    (asked) =>
      asked.steps[0]!.userId === userId &&
      typeOf(asked).leaveUnit === 'DAY' &&
      statusOf(asked) === 'APPROVE' &&
      asked.startTime.slice(0, 10) <= day &&
      day <= asked.endTime.slice(0, 10)
  )
  return granted && typeOf(granted)
}

export const isOnLeave = (userId: string, day: string) => Boolean(leaveOn(userId, day))

const leaveApprovals = approvalKind({
  model: 'leave',
  subjects: { approver: 'LEAVE', applicant: 'MY_LEAVE' },
  applications: leaves,
  detailsOf(asked, { name, deptName }) {
    // leaveDate is the moment of applying, not the first day of leave.
    const { leaveTypeId, startTime, endTime, duration, reason, image, createTime: leaveDate } = asked
    const { name: leaveTypeName, leaveUnit } = typeOf(asked)
    const type = { leaveTypeId, leaveTypeName, leaveUnit }
    return { ...type, leaveUserName: name, deptName, leaveDate, startTime, endTime, duration, reason, image }
  },
  // The head of a department grants up to three days, more is for the management.
  endsWith(asked, { leaderId, postName }) {
    // Hours must not be measured against the three days, so 4 hours are short although 4 is more
    // than 3. For 2 days the agreement of a person whose leader is 1 is enough; 10 days go on
    // until somebody whose post ends in 总经理 agrees.
    const short = typeOf(asked).leaveUnit === 'HOUR' || Number(asked.duration) <= 3
    return (short && leaderId === '1') || postName.endsWith('总经理')
  }
})

export const leaveOperations = handlers({
  'api/app/work/leaveApi/leaveType': () => leaveTypes,
  'api/app/work/leaveApi/getStartUserList': ({ user }) => firstApprovers(user).map(userRefOf),
  'api/app/work/leaveApi/save'({ data: { approver, ...asked }, user, now }) {
    // Comes before apply, which already sends notices: refusing later would leave approvers with a
    // notice about an application that was never kept.
    if (!leaveTypes.some(({ id }) => id === asked.leaveTypeId)) throw new Refusal('没有这种请假类型')
    // Adding at the front keeps the newest first, the order in which the lists are paged.
    leaves.unshift({ ...leaveApprovals.apply(user, approver, now), ...asked })
    return null
  },
  'api/app/work/leaveApi/list': ({ data, user }) => leaveApprovals.ownList(data, user),
  'api/app/work/leaveApi/get': ({ data, user }) => leaveApprovals.ownRecord(data.id, user),
  'api/app/approval/leaveApi/myTaskList': leaveApprovals.myTaskList,
  'api/app/approval/leaveApi/get': leaveApprovals.get,
  'api/app/approval/leaveApi/findNextUsers': leaveApprovals.findNextUsers,
  'api/app/approval/leaveApi/leaveApproval': leaveApprovals.decide
})
