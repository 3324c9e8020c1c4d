/*
 * Answers the statistics requests about inspections from two sources: patrol tasks for plans,
 * states and cycles, and maintenance logs for the checks carried out. Requests on tasks select
 * them by right, period and type first, and those about plans then fold the chosen tasks into
 * plans. Requests on logs check the right themselves and filter by day. Grouping and curves are
 * borrowed from the repair statistics, so both areas treat periods alike.
 */
import type { PatrolTask } from '../../src/areas/patrols/tasks/api'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { logs } from '../facilities/maintenance.ts'
import { allTasks } from '../patrols/patrolTasks.ts'
import { personOf, units, type Person } from '../people/people.ts'
import { pageOf } from '../records.ts'
import { filterOf } from '../faults/ticketSearch.ts'
import { countBy, curvesOf, isWithin, type Wanted } from './repairs.ts'

function wantedTasks(wanted: Wanted, user: Person): PatrolTask[] {
  allow(mayUse(user, 'XUNJIANTONGJI'))
  // The wanted types come as one text joined by commas, and no type means all of them. A task
  // without a start time counts as '', so it is kept only if no beginning is asked for.
  return allTasks().filter(
    ({ typeComment, taskStartTime = '' }) =>
      isWithin(taskStartTime, wanted) && (!wanted.type || wanted.type.split(',').includes(typeComment))
  )
}

/** Tasks that come round again belong to one plan, of which the latest tells the state. */
function plansOf(tasks: PatrolTask[]): PatrolTask[] {
  // A Map keeps the last value set for a key, and reversing makes the foremost task of the list
  // the last. This relies on the list having the newest first. The key is the title up to its
  // first space, so 'A 1' and 'A 2' are one plan. toReversed copies, which leaves the given list
  // as it is.
  const plans = new Map(tasks.toReversed().map((task) => [task.title.split(' ')[0], task]))
  return [...plans.values()]
}

const statusCount = (tasks: PatrolTask[], status: PatrolTask['status']) => tasks.filter((task) => task.status === status).length

/**
 * A plan with a cycle not named here counts in totalNum alone, so the other numbers may add up to
 * less.
 */
function countCycles(plans: PatrolTask[]) {
  const count = (cycle: string) => plans.filter(({ cycleComment }) => cycleComment === cycle).length
  return {
    totalNum: plans.length,
    yearNum: count('年度'),
    quarterNum: count('季度'),
    monthNum: count('每月'),
    weekNum: count('每周'),
    dayNum: count('每日'),
    temporaryNum: count('临时')
  }
}

const typesOf = (tasks: PatrolTask[]) => [...new Set(tasks.map(({ typeComment }) => typeComment))]
const ofType = (type: string) => (task: PatrolTask) => task.typeComment === type

/**
 * Turns plans into expected runs: three weekly plans count as 12 in frequencyAnalysis. A cycle
 * that isn't listed counts once for each plan.
 */
const timesAMonth: Record<string, number> = { 每日: 30, 每周: 4, 每月: 1 }

export const inspectionFigures = handlers({
  'api/app/statistics/inspection/searchParam': () => [
    filterOf('巡检类型', 'type', Object.fromEntries(typesOf(allTasks()).map((type) => [type, type]))),
    { searchName: '时间周期', searchType: 'RADIO', selectList: [] }
  ],
  'api/app/statistics/inspection/planStatistics'({ data, user }) {
    // The period is applied before tasks are folded into plans, so a plan's state is that of its
    // latest task within the period.
    const plans = plansOf(wantedTasks(data, user))
    const terminationNum = statusCount(plans, 'ABORT')
    // A plan is effective unless its latest task was aborted: 5 plans with 1 aborted leave 4.
    return { planNum: plans.length, terminationNum, effectiveNum: plans.length - terminationNum }
  },
  'api/app/statistics/inspection/taskStatistics'({ data, user }) {
    const tasks = wantedTasks(data, user)
    return {
      taskNum: tasks.length,
      normalNum: statusCount(tasks, 'NEW'),
      patrolingNum: statusCount(tasks, 'PATROLING'),
      finishNum: statusCount(tasks, 'FINISH'),
      abortNum: statusCount(tasks, 'ABORT')
    }
  },
  'api/app/statistics/inspection/planFacilitiesTypeStatistics'({ data, user }) {
    const plans = plansOf(wantedTasks(data, user))
    const childrenList = typesOf(plans).map((title) => ({ title, ...countCycles(plans.filter(ofType(title))) }))
    return { ...countCycles(plans), childrenList }
  },
  'api/app/statistics/inspection/taskFacilitiesTypeStatistics'({ data, user }) {
    const tasks = wantedTasks(data, user)
    // Shared by the totals and the rows of each type, so that both count states in the same way.
    const count = (some: PatrolTask[]) => ({
      newNum: statusCount(some, 'NEW'),
      patrolingNum: statusCount(some, 'PATROLING'),
      abortNum: statusCount(some, 'ABORT')
    })
    return {
      ...count(tasks),
      taskTotalNum: tasks.length,
      finishnum: statusCount(tasks, 'FINISH'),
      childrenList: typesOf(tasks).map((title) => {
        const some = tasks.filter(ofType(title))
        return { title, totalNum: some.length, ...count(some), finishNum: statusCount(some, 'FINISH') }
      })
    }
  },
  'api/app/statistics/inspection/inspectionAnalysis'({ data, user }) {
    allow(mayUse(user, 'XUNJIANTONGJI'))
    // One entry for each log, however many items it has. A single abnormal item makes it amiss,
    // and a log without items is not.
    const checks = logs.map(({ time, items }) => ({
      day: time.slice(0, 10),
      amiss: items.some(({ result }) => result === 'ABNORMAL')
    }))
    return curvesOf(
      checks.filter(({ day }) => isWithin(day, data)),
      data,
      { 巡检设备: () => true, 发现异常: ({ amiss }) => amiss }
    )
  },
  'api/app/statistics/inspection/frequencyAnalysis': ({ data, user }) => ({
    seriesData: countBy(plansOf(wantedTasks(data, user)), ({ cycleComment }) => cycleComment).map(({ name, value }) => ({
      name,
      value: value * (timesAMonth[name] ?? 1)
    }))
  }),
  'api/app/statistics/inspection/inspectionRanking'({ data, user }) {
    allow(mayUse(user, 'XUNJIANTONGJI'))
    // Counts logs for each user. The sort may work in place because countBy returns a new array,
    // and users with equal counts keep the order in which they first appear.
    const rows = countBy(
      logs.filter(({ time }) => isWithin(time.slice(0, 10), data)),
      ({ userId }) => userId
    )
      .sort((one, other) => other.value - one.value)
      .map(({ name: userId, value: inspectionNum }) => {
        const { avatar, name, postName, unitId } = personOf(userId)
        // Relies on every person's unit being in the list: an unknown one would throw here.
        return { avatar, name, postName, unitName: units.find(({ id }) => id === unitId)!.unitName, inspectionNum }
      })
    return pageOf(rows, data)
  }
})
