/*
 * Gives each emergency to one person as a task and leads that through its statuses, with a log
 * written on the way. assignTask is called when an emergency is reported and picks the first in
 * command who isn't the reporter. The task refers to its emergency by id, and shown joins the two
 * for the app. People reach just their own tasks, through tasksOf for lists and taskOf for a
 * single one.
 */
import type { EventLogEntry, EventTask, EventTaskStatus } from '../../src/areas/emergencies/api'
import { allow, handlers, outdated, Refusal } from '../handlers.ts'
import { addressAt } from '../map/geocoding.ts'
import { momentText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { accounts, personNamed, personOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'
import { emergencies, emergencyOf, reportOf, type Emergency } from './emergencies.ts'
import { inCommand, typeOf } from './types.ts'

interface Task {
  id: string
  eventId: string
  userId: string
  /**
   * Moves in one direction, from NEW over ONGOING to FINISHED.
   */
  status: EventTaskStatus
  /**
   * Taken from the emergency, so it tells when that was reported.
   */
  date: Date
  assessment?: string
  /** Oldest first. */
  log: EventLogEntry[]
}

const taskFor = (userId: string, { id: eventId, date }: Emergency, status: EventTaskStatus): Task => ({
  id: newId(),
  eventId,
  userId,
  status,
  date,
  log: []
})

/** The first in command who hasn't reported it. */
const responsibleFor = ({ typeId, userId }: Emergency) => inCommand(typeOf(typeId)).find(({ id }) => id !== userId)

const later = ({ date }: Emergency, minutes: number) => momentText(new Date(date.getTime() + minutes * 60_000))

/**
 * The entry is dated from the emergency: for one reported 95 minutes ago, it was written 87
 * minutes ago.
 */
function underWay(userId: string, emergency: Emergency): Task {
  const content = '已到现场，拉起警戒线，正在疏散周围游客'
  const entry = { content, url: photosAt(70, 2), createTime: later(emergency, 8), address: reportOf(emergency).address }
  return { ...taskFor(userId, emergency, 'ONGOING'), log: [entry] }
}

/**
 * An odd index gets an assessment, an even one none, so that both cases occur.
 */
function finished(userId: string, emergency: Emergency, index: number): Task {
  const { address } = reportOf(emergency)
  return {
    ...taskFor(userId, emergency, 'FINISHED'),
    assessment: index % 2 ? '响应及时，处置得当' : undefined,
    log: [
      { content: '已到达现场', url: photosAt(80 + index, 1), createTime: later(emergency, 6), address },
      { content: '处置完毕，现场恢复正常', url: '', createTime: later(emergency, 40), address }
    ]
  }
}

/** Newest first. */
const tasks = records(() => {
  // The three latest emergencies get unfinished tasks, which requires that many in the list; the
  // remaining ones are finished.
  const [first, second, third, ...others] = emergencies
  // Of the others, the guard's account gets indexes 0, 3, 6 and so on. The rest go to whoever is
  // responsible, and there is somebody, since none of the sample reporters is in command.
  return [
    taskFor(accounts.manager.id, first!, 'NEW'),
    underWay(accounts.guard.id, second!),
    taskFor(accounts.guard.id, third!, 'NEW'),
    ...others.map((emergency, index) =>
      finished(index % 3 ? responsibleFor(emergency)!.id : accounts.guard.id, emergency, index)
    )
  ]
})

/** Somebody has to go there. */
export function assignTask(emergency: Emergency) {
  const responsible = responsibleFor(emergency)
  // If the only person in command is the one who reported it, no task is created.
  if (!responsible) return
  const task = taskFor(responsible.id, emergency, 'NEW')
  tasks.unshift(task)
  // The applyId ties the message to the new task.
  tell(responsible, { title: '应急任务', content: emergency.title, subType: 'SECURITYEVENTTASK', applyId: task.id })
}

const isOpen = ({ status }: Task) => status !== 'FINISHED'

const tasksOf = ({ id }: Person) => tasks.filter(({ userId }) => userId === id)

/**
 * Counts new tasks as well as those under way.
 */
export const openEventTasks = (user: Person) => tasksOf(user).filter(isOpen).length

const statusTexts: Record<EventTaskStatus, string> = { NEW: '待处理', ONGOING: '处理中', FINISHED: '已完成' }

function shown({ id, eventId, status, date, assessment }: Task): EventTask {
  const emergency = emergencyOf(eventId)
  // Calls for help have the first level; videos and voice reports have the second.
  const [responseLevel, responseLevelComment] =
    emergency.eventType === 'SOS' ? (['FIRST', '一级响应'] as const) : (['SECOND', '二级响应'] as const)
  return {
    ...reportOf(emergency),
    id,
    title: emergency.title,
    content: `${personOf(emergency.userId).name}上报，请立即前往处置，并随时上传现场日志。`,
    taskStatus: status,
    taskStatusComment: statusTexts[status],
    responseLevel,
    responseLevelComment,
    startTime: momentText(date),
    showDate: momentText(date).slice(0, 10),
    createUserName: personNamed('谢琳').name,
    assessment
  }
}

/**
 * Finding the task and checking its owner belong together, so reading or changing a single task
 * goes through here.
 */
function taskOf(id: string, user: Person): Task {
  const task = found(tasks, id, '应急任务不存在')
  allow(task.userId === user.id)
  return task
}

export const eventTaskOperations = handlers({
  'api/app/securityManagement/scenicSpotSecurityEventApi/eventTaskList'({ data, user }) {
    // ING asks for the open tasks, another value for the finished ones.
    const page = pageOf(
      tasksOf(user).filter((task) => isOpen(task) === (data.type === 'ING')),
      data
    )
    return { ...page, content: page.content.map(shown) }
  },
  'api/app/securityManagement/scenicSpotSecurityEventApi/getEventTask': ({ data, user }) => shown(taskOf(data.id, user)),
  'api/app/securityManagement/scenicSpotSecurityEventApi/eventLoggingList': ({ data, user }) => taskOf(data.id, user).log,
  'api/app/securityManagement/scenicSpotSecurityEventApi/updateTaskStatus'({ data, user }) {
    const task = taskOf(data.id, user)
    // The caller sends the status it last saw, not the one it wants. If NEW is sent twice, the
    // second request finds ONGOING and is refused as outdated instead of finishing the task.
    allow(task.status === data.taskStatus && isOpen(task), outdated)
    task.status = task.status === 'NEW' ? 'ONGOING' : 'FINISHED'
    return null
  },
  'api/app/securityManagement/scenicSpotSecurityEventApi/saveEventLogging'({ data, user, now }) {
    const { eventTaskId, content, url, latitude, longitude } = data
    const task = taskOf(eventTaskId, user)
    // The log is closed before work begins and after it ends, so a task must first be moved to
    // ONGOING.
    if (task.status !== 'ONGOING') throw new Refusal('任务不在处理中，不能上传日志')
    if (!content.trim()) throw new Refusal('请输入内容！')
    const address = latitude && longitude ? addressAt({ latitude, longitude }) : ''
    // Appending keeps the log oldest first.
    task.log.push({ content, url, createTime: momentText(now), address })
    return null
  }
})
