/*
 * Assigns people to the shifts of a plan over a span of days, and puts that to work once it is
 * approved. Saving adds the schedule to the list together with the application fields from apply;
 * scheduleApprovals works on that same list and supplies the approval handlers. When approval is
 * granted, onGranted writes each person's shifts day by day through reschedule and then notifies
 * them. Plan and team are kept by id, but shift times are copied into the schedule, so a later
 * change of the plan doesn't alter them.
 */
import { ruleNames } from '../../src/shared/duty/dutyDays.ts'
import { dayText, getDayList, readDate } from '../../src/core/dates.ts'
import type { DutyDays } from '../../src/shared/duty/schedules'
import { approvalKind, earlier, firstApprovers, type Application, type Course } from '../approvals/approvals.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { personOf, userRefOf, type Person } from '../people/people.ts'
import { reschedule, type Shift } from './clockIn.ts'
import { found, pageOf, records } from '../records.ts'
import { plans } from './plans.ts'
import { idsOf, teams } from './teams.ts'

/**
 * A shift of the plan, with its times as they were when saved and the people who work it.
 */
interface StaffedShift {
  planDetailId: string
  startTime: string
  endTime: string
  userIds: string[]
}

/** Who of a team works when. */
interface Schedule extends Application {
  name: string
  /**
   * A schedule may do without a team; its name is then shown as empty.
   */
  groupId?: string
  planId: string
  startDay: string
  endDay: string
  /**
   * Tells for each day whether it is worked; putToWork goes by this, not by the two rest rules.
   */
  days: DutyDays
  /**
   * Days of the month parted by commas: '1,15' is shown as 每月1、15日.
   */
  monthRestDay: string
  /**
   * Despite the name, the schedules made below put their working days here. The numbers are keys
   * of ruleNames.
   */
  weekRestDay: number[]
  plans: StaffedShift[]
}

/**
 * Counted as getDay does, with Sunday as 0, so these are Monday to Friday.
 */
const workDays = [1, 2, 3, 4, 5]

/** People work from Monday to Friday, those of each shift of the plan by their names. */
function schedule(
  application: Application,
  [group, plan]: [group: string, plan: string],
  [first, last]: [first: number, last: number],
  ...staff: string[]
): Schedule {
  const [startDay, endDay] = [inDays(first), inDays(last)]
  const days = getDayList(startDay, endDay).map((day) => [day, workDays.includes(readDate(day).getDay())])
  // The plan must exist, and staff needs one text of names for each of its shifts, in the same
  // order.
  const { id: planId, details } = plans.find(({ name }) => name === plan)!
  return {
    ...application,
    planId,
    startDay,
    endDay,
    monthRestDay: '',
    weekRestDay: workDays,
    name: `${group}${Number(startDay.slice(5, 7))}月排班`,
    groupId: teams.find(({ name }) => name === group)!.id,
    days: Object.fromEntries(days) as DutyDays,
    plans: details.map(({ id, ...times }, index) => ({ ...times, planDetailId: id, userIds: idsOf(staff[index]!) }))
  }
}

/**
 * Somebody on two shifts of a schedule counts once.
 */
const staffOf = ({ plans }: Schedule) => [...new Set(plans.flatMap(({ userIds }) => userIds))]

const granted: Course = [['李清', 'YES', '同意']]

/** Newest first. */
const schedules = records(() => {
  const [north, west] = ['王敏 赵建国 孙浩', '陈晓芸 何伟']
  // The order matters: the first two still wait for a decision, and slice(2) below puts only the
  // others to work. Of those, the last ended 29 days ago and has no day left from tomorrow on.
  const made = [
    schedule(earlier('scheduling', 1, '周立', 3.1, [['李清']]), ['北门班组', '早中班'], [3, 33], north, west),
    schedule(earlier('scheduling', 2, '周立', 5, [['李清']]), ['西线班组', '早班'], [2, 15], '唐峰 韩磊 曹阳 邓军 彭勇'),
    schedule(earlier('scheduling', 3, '周立', 700, granted), ['北门班组', '早中班'], [-28, 2], north, west),
    schedule(earlier('scheduling', 4, '李清', 720, [['沈致远', 'YES']]), ['监控班组', '早中班'], [-29, 1], '谢琳', '董燕'),
    schedule(earlier('scheduling', 5, '周立', 1400, granted), ['西线班组', '早班'], [-58, -29], '唐峰 韩磊 曹阳 邓军 彭勇')
  ]
  // What has been worked already isn't changed any more.
  for (const old of made.slice(2)) putToWork(old, inDays(1))
  return made
})

function shiftOf({ startTime, endTime }: StaffedShift): Shift {
  // Compared as text, which needs two-digit hours: 08:30 is 早班, 12:00 中班 and 16:00 晚班, while 00:00
  // falls under 早班. '9:00' would sort after '16:00' and become 晚班.
  const name = startTime < '10:00' ? '早班' : startTime < '16:00' ? '中班' : '晚班'
  return { name, start: startTime, end: endTime }
}

/** From then on the people clock in for these shifts. */
function putToWork(schedule: Schedule, from: string) {
  // Earlier days are left out, so shifts already past stay as they were.
  const days = Object.entries(schedule.days).filter(([day]) => day >= from)
  for (const userId of staffOf(schedule)) {
    // Gathers all shifts of one person first, because each day is handed over with its whole list.
    const shifts = schedule.plans.filter(({ userIds }) => userIds.includes(userId)).map(shiftOf)
    // A day off is passed on with an empty list rather than skipped.
    for (const [day, works] of days) reschedule(userId, day, works ? shifts : [])
  }
}

/**
 * Cuts a person down to what the list of staff shows, so no other fields go out with it.
 */
const refOf = ({ id, name, avatar }: Person) => ({ id, name, avatar })

const scheduleApprovals = approvalKind({
  model: 'scheduling',
  applications: schedules,
  detailsOf(schedule, applicant) {
    // Names of team and plan are looked up at each call and so follow a renaming; an id that
    // matches nothing gives an empty name.
    const { name, groupId = '', planId, startDay, endDay, days, monthRestDay, weekRestDay, plans: shifts } = schedule
    return {
      name,
      groupId,
      planId,
      startDay,
      endDay,
      days,
      monthRestDay,
      weekRestDay,
      username: applicant.name,
      createUserName: applicant.name,
      createUserAvatar: applicant.avatar,
      deptName: applicant.deptName,
      groupName: teams.find(({ id }) => id === groupId)?.name ?? '',
      planName: plans.find(({ id }) => id === planId)?.name ?? '',
      monthRestDayStr: monthRestDay && `每月${monthRestDay.split(',').filter(Boolean).join('、')}日`,
      weekRestDayStr: weekRestDay.map((rule) => ruleNames[rule]?.replace('上班', '')).join('、'),
      plans: shifts.map(({ userIds, ...shift }) => ({ ...shift, users: userIds.map(personOf).map(refOf) })),
      peopleNum: staffOf(schedule).length
    }
  },
  endsWith: (_, { leaderId }) => leaderId === '1',
  onGranted(schedule, now) {
    // Starts with the day of the approval: if a schedule from the 1st is granted on the 5th, the
    // first four days aren't written.
    putToWork(schedule, dayText(now))
    for (const userId of staffOf(schedule)) {
      const content = `您已被排入${schedule.name}，${schedule.startDay}至${schedule.endDay}`
      tell(personOf(userId), { title: '排班通知', content, subType: 'MY_SCHEDULING', applyId: schedule.id })
    }
  }
})

const allowSchedules = (user: Person) => allow(mayUse(user, 'BANZUPAIBAN'))

export const scheduleOperations = handlers({
  'api/app/work/schedulingPlanApi/list'({ data }) {
    // Counts each person once over all schedules of the plan, waiting and ended ones included.
    const peopleOn = (planId: string) =>
      new Set(schedules.filter((schedule) => schedule.planId === planId).flatMap(staffOf)).size
    return pageOf(
      plans.map((plan) => ({ ...plan, peopleNumber: peopleOn(plan.id) })),
      data
    )
  },
  'api/app/work/schedulingGroupPlanApi/list'({ data: { search, type, ...page }, user, now }) {
    allowSchedules(user)
    const teamOf = ({ groupId }: Schedule) => teams.find(({ id }) => id === groupId)?.name ?? ''
    // A schedule that ends today isn't over yet.
    const isOver = ({ endDay }: Schedule) => endDay < dayText(now)
    // OTHER asks for those that are over, and any other type for those that aren't. An empty
    // search matches every team name, even the empty one of a schedule without a team.
    return scheduleApprovals.ownList(
      page,
      user,
      (schedule) => isOver(schedule) === (type === 'OTHER') && teamOf(schedule).includes(search)
    )
  },
  'api/app/work/schedulingGroupPlanApi/get'({ data, user }) {
    allowSchedules(user)
    return scheduleApprovals.ownRecord(data.id, user, () => true)
  },
  'api/app/work/schedulingGroupPlanApi/getStartUserList': ({ user }) => firstApprovers(user).map(userRefOf),
  'api/app/work/schedulingGroupPlanApi/save'({ data: { approver, ...asked }, user, now }) {
    allowSchedules(user)
    // Fields are picked by name, so extra ones in the request aren't stored.
    const { name, groupId, planId, startDay, endDay, days, monthRestDay, weekRestDay } = asked
    if (startDay > endDay) throw new Refusal('结束时间应大于开始时间')
    // Plan and team are checked before apply is called, so a refused form adds no schedule.
    found(plans, planId, '排班计划不存在')
    if (groupId) found(teams, groupId, '班组不存在')
    const shifts = asked.plans.map(({ planDetailId, startTime, endTime, userIds }) => ({
      planDetailId,
      startTime,
      endTime,
      userIds
    }))
    // Only files the application; nobody's shifts change until onGranted runs.
    schedules.unshift({
      ...scheduleApprovals.apply(user, approver, now),
      name,
      groupId,
      planId,
      startDay,
      endDay,
      days,
      monthRestDay,
      weekRestDay,
      plans: shifts
    })
    return null
  },
  'api/app/approval/schedulingApi/myTaskList': scheduleApprovals.myTaskList,
  'api/app/approval/schedulingApi/get': scheduleApprovals.get,
  'api/app/approval/schedulingApi/findNextUsers': scheduleApprovals.findNextUsers,
  'api/app/approval/schedulingApi/changeApproval': scheduleApprovals.decide
})
