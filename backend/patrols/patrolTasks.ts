/*
 * Runs the patrol tasks in which staff visit a set of facilities and check each one or close it
 * with a reason. Tasks are built from `seeds` when the records are made, with part of the points
 * already done and matching logs added to the maintenance store. A task keeps no status of its
 * own: `shownTask` and `isOver` derive it from the points and the `aborted` flag. Requests for a
 * task go through `taskOf`, which admits the departments concerned, and changes to a point also go
 * through `pointIn`. Results of checks live in the maintenance logs, and points merely refer to
 * them.
 */
import type { CheckForm } from '../../src/areas/facilities/maintenance/api'
import type { PatrolTask, PointFilter, PointStatus, TaskPoint } from '../../src/areas/patrols/tasks/api'
import { getDistance } from '../../src/core/points.ts'
import { chance, oneOf } from '../chance.ts'
import { facilities, facilityOf, type Facility } from '../facilities/facilities.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { earlierCheck, itemsFor, logOf, logs, saveCheck } from '../facilities/maintenance.ts'
import { dayAt, getNow, inDays, minuteText } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { found, newId, pageOf, records } from '../records.ts'

/**
 * A FINISH point refers to its check through `maintenanceLogId`; a CLOSED one carries
 * `closeReason` instead.
 */
interface Point {
  id: string
  facilitiesId: string
  status: PointStatus
  maintenanceLogId?: string
  closeReason?: string
}

interface Task {
  id: string
  title: string
  /** Whose staff walk it. */
  deptNames: string[]
  type: string
  cycle: string
  method?: string
  /** The day it begins, counted from today, and how many it lasts. */
  from: number
  /**
   * The first day counts, so the last is `from + days - 1`: a task from -20 lasting 60 days ends
   * on day 39.
   */
  days: number
  aborted?: boolean
  points: Point[]
}

/**
 * `has` chooses the facilities that become points, and `done` is a share from 0 to 1. Without
 * `done`, no point has been visited yet.
 */
type Seed = Omit<Task, 'id' | 'points'> & {
  has: (facility: Facility) => boolean
  /** How much of it is done. */
  done?: number
}

const crews = ['安保部', '工程维保部']
const isDevice = ({ codeType }: Facility) => codeType === 'CAMERA' || codeType === 'NETWORKFACILITIES'
/**
 * Takes the addresses first and returns a test for facilities. The address must match exactly.
 */
const at =
  (...addresses: string[]) =>
  ({ address }: Facility) =>
    addresses.includes(address)

const seeds: Seed[] = [
  {
    title: '北门片区监控设备日巡检',
    deptNames: crews,
    type: '监控巡检',
    cycle: '每日',
    method: '现场扫码',
    from: 0,
    days: 1,
    has: (facility) => facility.codeType === 'CAMERA' && at('北门', '北门游客中心')(facility),
    done: 0.4
  },
  {
    title: '全景区设施季度普查',
    deptNames: crews,
    type: '综合巡检',
    cycle: '季度',
    method: '现场巡检',
    from: -20,
    days: 60,
    has: ({ id }) => Number(id) <= 300,
    done: 0.45
  },
  {
    title: '花溪广场保洁设施巡检',
    deptNames: ['保洁部', '外包保洁组'],
    type: '基础设施',
    cycle: '每日',
    from: 0,
    days: 1,
    has: (facility) => facility.codeType === 'BASICFACILITIES' && at('花溪广场', '云湖码头')(facility)
  },
  {
    title: '云湖片区网络设备周巡检',
    deptNames: crews,
    type: '网络设备',
    cycle: '每周',
    from: 1,
    days: 7,
    has: (facility) => facility.codeType === 'NETWORKFACILITIES' && at('云湖码头', '花溪广场')(facility)
  },
  ...Array.from({ length: 12 }, (_, week) => ({
    title: `南门片区设备周巡检 第${12 - week}周`,
    deptNames: [...crews, '外包保洁组'],
    type: '综合巡检',
    cycle: '每周',
    method: '现场扫码',
    from: -7 * (week + 1),
    days: 7,
    aborted: week === 5,
    // Week 0 runs from day -7 to day -1 and is titled 第12周, while week 11 is the 1st. Week 5 was
    // aborted, so half of its points stay open.
    has: (facility: Facility) => isDevice(facility) && at('南门')(facility),
    done: week === 5 ? 0.5 : 1
  }))
]

const closeReasons = ['设备检修中，已断电', '施工围挡，无法到达']

/** Points of one kind are checked as that kind asks, others as all kinds alike. */
function itemsOf({ points }: Pick<Task, 'points'>) {
  // With one kind of facility `others` is empty and `type` is that kind. With two or more, or with
  // no points, `itemsFor` receives undefined.
  const [type, ...others] = new Set(points.map(({ facilitiesId }) => facilityOf(facilitiesId)!.codeType))
  return itemsFor(others.length ? undefined : type)
}

function task({ has, done = 0, ...about }: Seed): Task {
  const id = newId()
  // Point ids extend the task's id, counting from 1. They double as log ids further down, so they
  // must not repeat across tasks.
  const points = facilities.filter(has).map(({ id: facilitiesId }, index): Point => ({
    id: `${id}-${index + 1}`,
    facilitiesId,
    status: 'NEW'
  }))
  const items = itemsOf({ points })
  const lastDay = about.from + about.days - 1
  // `slice` drops the fraction: 0.4 of 7 points is 2.8, so the first 2 are treated as visited.
  points.slice(0, done * points.length).forEach((point, index) => {
    const luck = chance(Number(id), index)
    // A closed point returns early and so gets no log.
    if (luck < 0.08) {
      Object.assign(point, { status: 'CLOSED', closeReason: closeReasons[index % closeReasons.length] })
      return
    }
    // Starts from 17:00 on the last day or from now, whichever is earlier, so no check lies in the
    // future. Each further point is 8 minutes older: index 0 is 8 minutes back, index 2 is 24.
    const time = new Date(Math.min(dayAt(lastDay, '17:00').getTime(), getNow().getTime()) - (index + 1) * 8 * 60_000)
    const checker = oneOf(['陆海', '白宇', '郝斌'], index)
    // The log is stored under the point's own id, which is why that id becomes `maintenanceLogId`
    // below.
    logs.push(earlierCheck(point.id, point.facilitiesId, time, checker, items, luck > 0.88))
    Object.assign(point, { status: 'FINISH', maintenanceLogId: point.id })
  })
  return { id, ...about, points }
}

const tasks = records(() => seeds.map(task))

/**
 * Dates play no part: a task past its last day stays open while a point is NEW. A task without
 * points counts as over.
 */
const isOver = ({ aborted, points }: Task) => Boolean(aborted) || points.every(({ status }) => status !== 'NEW')

function shownTask(task: Task): PatrolTask {
  const { id, title, type, cycle, method, from, days, aborted, points } = task
  const count = (wanted: PointStatus) => points.filter(({ status }) => status === wanted).length
  // One point finished or closed is enough: with 10 points and 9 of them NEW, the task is under
  // way.
  const begun = count('NEW') < points.length
  // Aborted has to be asked first, as an aborted task may have points in any state and would
  // otherwise pass for finished or under way.
  const [status, statusComment] = aborted
    ? (['ABORT', '已终止'] as const)
    : isOver(task)
      ? (['FINISH', '已完成'] as const)
      : begun
        ? (['PATROLING', '巡检中'] as const)
        : (['NEW', '待巡检'] as const)
  return {
    id,
    title,
    status,
    statusComment,
    typeComment: type,
    inspectionMethodComment: method,
    cycleComment: cycle,
    startTime: `${inDays(from)} 08:00`,
    endTime: `${inDays(from + days - 1)} 18:00`,
    taskStartTime: inDays(from),
    taskEndTime: inDays(from + days - 1),
    createTime: minuteText(dayAt(from - 1, '17:30')),
    pointNum: points.length,
    finishNum: count('FINISH'),
    notFinishNum: count('NEW'),
    closedNum: count('CLOSED')
  }
}

/** Everybody's tasks, for the figures. */
export const allTasks = () => tasks.map(shownTask)

const statusTexts: Record<PointStatus, string> = { NEW: '未巡检', FINISH: '已完成', CLOSED: '已关闭' }

/**
 * Joins the point with its facility for display. The remaining fields of the point, such as
 * `closeReason`, pass through unchanged.
 */
function shownPoint({ facilitiesId, ...point }: Point): TaskPoint {
  const { name, codeType, typeId, typeName, identificationCode, image, address, latitude, longitude, ip } =
    facilityOf(facilitiesId)!
  const resultValue = point.maintenanceLogId ? logOf(point.maintenanceLogId).result : undefined
  // An abnormal result replaces the status text, but `status` stays FINISH, so filters and counts
  // still treat the point as done.
  return {
    ...point,
    statusComment: resultValue === 'ABNORMAL' ? '异常' : statusTexts[point.status],
    resultValue,
    facilitiesId,
    facilitiesName: name,
    facilitiesType: codeType,
    facilitiesTypeId: typeId,
    facilitiesTypeName: typeName,
    identificationCode,
    smallImage: image,
    image,
    address,
    latitude,
    longitude,
    ip
  }
}

const isFor =
  ({ deptName }: Person) =>
  ({ deptNames }: Task) =>
    deptNames.includes(deptName)

/**
 * Looks the task up before checking the department, so an unknown id gets the not-found message
 * and not a refusal of rights.
 */
function taskOf(id: string, user: Person): Task {
  const task = found(tasks, id, '巡检任务不存在')
  allow(isFor(user)(task))
  return task
}

const isWanted =
  (type: PointFilter) =>
  ({ status }: Point) =>
    type === 'ALL' || status === type

/** The point of a task that is being checked or closed. */
function pointIn(task: Task, pointId: string): Point {
  // Aborted tasks can still be read; this stops checks and closings alone.
  if (task.aborted) throw new Refusal('该巡检任务已终止')
  return found(task.points, pointId, '该点位不在巡检任务中')
}

function savePointCheck(form: CheckForm, user: Person, now: Date) {
  const { inspectionTaskId, inspectionTaskPointId } = form
  // A facility scanned on the way may belong to no task.
  if (!inspectionTaskId) return saveCheck(form, user, now)
  // Task and point are settled before `saveCheck` runs, so a refusal leaves no stray log behind.
  const task = taskOf(inspectionTaskId, user)
  const point = pointIn(task, inspectionTaskPointId)
  const log = saveCheck(form, user, now, itemsOf(task))
  // A closed point may still be checked, which is why the old reason is cleared. Checking a
  // finished point again makes it refer to the newer log.
  Object.assign(point, { status: 'FINISH', maintenanceLogId: log.id, closeReason: undefined })
  return log
}

export const openTasks = (user: Person) => tasks.filter((task) => isFor(user)(task) && !isOver(task)).length

export const patrolTaskOperations = handlers({
  'api/app/inspectionTask/inspectionTaskApi/list'({ data, user }) {
    // FINISH asks for tasks that are over, aborted ones included; any other type asks for the open
    // ones.
    const wanted = tasks.filter((task) => isFor(user)(task) && isOver(task) === (data.type === 'FINISH'))
    const { content, ...totals } = pageOf(wanted, data)
    return { ...totals, content: content.map(shownTask) }
  },
  'api/app/inspectionTask/inspectionTaskApi/get': ({ data, user }) => shownTask(taskOf(data.id, user)),
  'api/app/inspectionTask/inspectionTaskApi/getPointList'({ data: { id, type, latitude, longitude }, user }) {
    const points = taskOf(id, user).points.filter(isWanted(type)).map(shownPoint)
    // Without a position the points keep the order of the task.
    if (!latitude || !longitude) return points
    const here = { latitude: Number(latitude), longitude: Number(longitude) }
    const distance = ({ facilitiesId }: TaskPoint) => getDistance(here, facilityOf(facilitiesId)!)
    // Sorting in place is harmless to the task, since `filter` and `map` have already made a new
    // array.
    return points.sort((one, other) => distance(one) - distance(other))
  },
  'api/app/inspectionTask/inspectionTaskApi/getMapPointList': ({ data: { id, type, scenicSpotId }, user }) =>
    taskOf(id, user)
      .points.filter(isWanted(type))
      .filter(({ facilitiesId }) => !scenicSpotId || facilityOf(facilitiesId)!.scenicSpotId === scenicSpotId)
      .map(shownPoint),
  'api/app/inspectionTask/inspectionTaskApi/getItemList': ({ data, user }) => itemsOf(taskOf(data.id, user)),
  'api/app/inspectionTask/inspectionTaskApi/saveInspectionPoint': ({ data, user, now }) => savePointCheck(data, user, now),
  'api/app/inspectionTask/inspectionTaskApi/closeInspectionPoint'({ data, user }) {
    const point = pointIn(taskOf(data.inspectionTaskId, user), data.inspectionTaskPointId)
    // A point can be closed while NEW, and not after a check or a first closing; the message names
    // the state it is in.
    if (point.status !== 'NEW') throw new Refusal(`该点位${statusTexts[point.status]}`)
    Object.assign(point, { status: 'CLOSED', closeReason: data.closeReason })
    return null
  },
  'api/app/inspectionTask/inspectionTaskApi/logList'({ data, user }) {
    // Collects the logged points of the tasks open to the user's department. The empty array makes
    // `flatMap` skip points without a log.
    const checked = tasks
      .filter(isFor(user))
      .flatMap((task) =>
        task.points.flatMap(({ maintenanceLogId }) =>
          maintenanceLogId ? { title: task.title, log: logOf(maintenanceLogId) } : []
        )
      )
    // Newest first by comparing text, so `createTime` must be written in a form that sorts as time
    // does.
    const { content, ...totals } = pageOf(
      checked.sort((one, other) => other.log.createTime.localeCompare(one.log.createTime)),
      data
    )
    return {
      ...totals,
      content: content.map(({ title, log }) => {
        const { id, facilitiesTypeName, facilitiesName, result, image, address, latitude, longitude } = log
        const place = { address, latitude, longitude }
        return { id, inspectTitel: title, facilitiesTypeName, facilitiesName, result, smallImage: image, ...place }
      })
    }
  }
})
