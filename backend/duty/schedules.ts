import { getDayList, readDate } from '../../src/core/dates.ts'
import { approvalKind, earlier, type Application, type Course } from '../approvals/approvals.ts'
import { handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { personNamed, personOf, type Person } from '../people/people.ts'
import { records } from '../records.ts'

interface Shift {
  startTime: string
  endTime: string
  userIds: string[]
}

/** Who of a team works when. */
export interface Schedule extends Application {
  name: string
  groupName: string
  planName: string
  startDay: string
  endDay: string
  /** Whether people work, by the day. */
  days: Record<string, boolean>
  plans: Shift[]
}

const staff = (names: string) => names.split(' ').map((name) => personNamed(name).id)

/** People work from Monday to Friday. */
function schedule(
  application: Application,
  [groupName, planName]: [group: string, plan: string],
  [first, last]: [first: number, last: number],
  plans: Shift[]
): Schedule {
  const [startDay, endDay] = [inDays(first), inDays(last)]
  const days = getDayList(startDay, endDay).map((day) => [day, readDate(day).getDay() % 6 > 0])
  return {
    ...application,
    ...{ groupName, planName, startDay, endDay, plans },
    name: `${groupName}${startDay.slice(5, 7)}月排班`,
    days: Object.fromEntries(days) as Schedule['days']
  }
}

const granted: Course = [['李清', 'YES', '同意']]
const [early, late] = [
  { startTime: '08:30', endTime: '16:30' },
  { startTime: '12:00', endTime: '20:00' }
]

/** Newest first. */
const schedules = records(() => [
  schedule(earlier('scheduling', 1, '周立', 3.1, [['李清']]), ['北门班组', '早中班'], [3, 33], [
    { ...early, userIds: staff('王敏 赵建国 孙浩') },
    { ...late, userIds: staff('陈晓芸 何伟') }
  ]),
  schedule(earlier('scheduling', 2, '周立', 5, [['李清']]), ['西线班组', '早班'], [2, 15], [
    { ...early, userIds: staff('唐峰 韩磊 曹阳 邓军 彭勇') }
  ]),
  schedule(earlier('scheduling', 3, '周立', 700, granted), ['北门班组', '早中班'], [-28, 2], [
    { ...early, userIds: staff('王敏 赵建国 孙浩') },
    { ...late, userIds: staff('陈晓芸 何伟') }
  ])
])

const shiftOf = ({ userIds, ...times }: Shift) => ({
  ...times,
  users: userIds.map(personOf).map(({ id, name, avatar }: Person) => ({ id, name, avatar }))
})

const scheduleApprovals = approvalKind({
  model: 'scheduling',
  name: '排班',
  applications: schedules,
  detailsOf: ({ name, groupName, planName, startDay, endDay, days, plans }, applicant) => ({
    ...{ name, groupName, planName, startDay, endDay, days },
    username: applicant.name,
    createUserName: applicant.name,
    createUserAvatar: applicant.avatar,
    deptName: applicant.deptName,
    monthRestDayStr: '',
    weekRestDayStr: '周一至周五',
    plans: plans.map(shiftOf)
  }),
  endsWith: (_, { leaderId }) => leaderId === '1'
})

export const scheduleOperations = handlers({
  'api/app/approval/schedulingApi/myTaskList': scheduleApprovals.myTaskList,
  'api/app/approval/schedulingApi/get': scheduleApprovals.get,
  'api/app/approval/schedulingApi/findNextUsers': scheduleApprovals.findNextUsers,
  'api/app/approval/schedulingApi/changeApproval': scheduleApprovals.decide
})
