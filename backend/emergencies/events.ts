/*
 * Takes in reports of emergencies, alerts people to them and records how they answer. Saving a
 * report puts it at the head of the emergencies, creates a push and a message for everybody but
 * the reporter and then has a task assigned. A push stays in its owner's list until it is heeded
 * or the person has responded. Responding is possible from the event, within a time limit, or from
 * the push, without one; both ways end in answer.
 */
import type { ResponseType } from '../../src/areas/emergencies/api'
import type { ResponseStatus, SecurityEvent, SecurityEventType } from '../../src/shared/emergencies/events'
import { handlers, Refusal } from '../handlers.ts'
import { getNow, momentText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { people, personNamed, personOf, units, type Person } from '../people/people.ts'
import { found, newId, pageOf, records } from '../records.ts'
import { answers, answersTo, emergencies, emergencyOf, reportOf, type Emergency } from './emergencies.ts'
import { assignTask } from './tasks.ts'
import { typeOf } from './types.ts'

/** Tells one person of an emergency until they have opened that, have responded or want to hear no more of it. */
interface Push {
  id: string
  eventId: string
  userId: string
  heeded: boolean
}

/**
 * One push belongs to one person and one emergency, so heeding it leaves the alerts of others
 * alone.
 */
const pushTo = ({ id: userId }: Person, { id: eventId }: Emergency): Push => ({ id: newId(), eventId, userId, heeded: false })

const pushes = records(() => [pushTo(personNamed('高云山'), emergencies[0]!)])

const reportTexts: Record<SecurityEventType, string> = { VIDEO: '视频报事', VOICE: '语音报事', SOS: '一键呼救' }
const answerTexts: Record<ResponseType, string> = { VIEW: '查看', PHONE: '电话响应', VIDEO: '视频响应', RESPONSE: '响应' }

/** From then on it is too late to respond. */
const respondWithin = 3_600_000

/**
 * The order of the checks matters: whoever has responded stays at YES even after the hour is over.
 * The reporter has no status. After exactly one hour it is still NO; a report 95 minutes old gives
 * OVERTIME.
 */
function responseStatusOf(emergency: Emergency, user: Person): ResponseStatus | undefined {
  if (emergency.userId === user.id) return undefined
  if (answersTo(emergency, 'RESPONSE').some(({ userId }) => userId === user.id)) return 'YES'
  return getNow().getTime() - emergency.date.getTime() > respondWithin ? 'OVERTIME' : 'NO'
}

/**
 * The user is the one who looks, not the one who reported, and affects nothing but responseStatus.
 */
function shown(emergency: Emergency, user: Person): SecurityEvent {
  const { id, title, eventType, typeId, date, userId } = emergency
  const { name: userName, avatar, deptName, unitId, phoneNumber: phone } = personOf(userId)
  return {
    ...reportOf(emergency),
    id,
    title,
    eventTypeComment: reportTexts[eventType],
    securityTypeComment: typeOf(typeId).name,
    createTime: momentText(date),
    userName,
    avatar,
    deptName,
    unitName: found(units, unitId).unitName,
    phone,
    viewNumber: answersTo(emergency, 'VIEW').length,
    responseNumber: answersTo(emergency, 'RESPONSE').length,
    responseStatus: responseStatusOf(emergency, user)
  }
}

function answer(emergency: Emergency, { id: userId }: Person, type: ResponseType, date: Date) {
  // Added at the front because answers is kept newest first.
  answers.unshift({ eventId: emergency.id, userId, type, date })
}

/** From then on the person isn't alerted again. They can still say that they deal with it. */
function heed(id: string, user: Person): Emergency {
  // Searching just the user's own pushes keeps people from heeding somebody else's.
  const own = pushes.filter(({ userId }) => userId === user.id)
  const push = found(own, id, '该提醒不存在')
  push.heeded = true
  return emergencyOf(push.eventId)
}

export const eventOperations = handlers({
  'api/app/securityManagement/scenicSpotSecurityEventApi/save'({ data, user, now }) {
    const { eventType, url, scenicSpotSecurityTypeId: typeId, latitude, longitude } = data
    const type = typeOf(typeId)
    // A call for help goes out without a recording; the other kinds need one.
    if (eventType !== 'SOS' && !url) throw new Refusal('请上传现场视频或语音')
    // A coordinate of 0 counts as missing, in keeping with reportOf, which gives 0 for an unknown
    // place.
    const emergency: Emergency = {
      id: newId(),
      userId: user.id,
      typeId,
      eventType,
      title: `${user.name}${reportTexts[eventType]}：${type.name}`,
      date: now,
      url,
      position: latitude && longitude ? { latitude, longitude } : undefined
    }
    // Has to go to the front: the list is paged newest first, and latestSecurityTypeRecord takes
    // the first match as the latest.
    emergencies.unshift(emergency)
    for (const person of people.filter(({ id }) => id !== user.id)) {
      pushes.unshift(pushTo(person, emergency))
      tell(person, { title: type.name, content: emergency.title, subType: 'securityEvent' })
    }
    // The person responsible gets a second message here, about the task, besides the one about the
    // event unless they are the reporter.
    assignTask(emergency)
    return null
  },
  'api/app/securityManagement/scenicSpotSecurityEventApi/list'({ data, user }) {
    // Pages first, so that people and answers are looked up just for the emergencies on this page.
    const page = pageOf(emergencies, data)
    return { ...page, content: page.content.map((emergency) => shown(emergency, user)) }
  },
  'api/app/securityManagement/scenicSpotSecurityEventApi/get': ({ data, user }) => shown(emergencyOf(data.id), user),
  'api/app/securityManagement/scenicSpotSecurityEventApi/latestSecurityTypeRecord'({ data, user }) {
    const latest = emergencies.find(({ typeId }) => typeId === data.scenicSpotSecurityTypeId)
    return latest ? shown(latest, user) : null
  },
  'api/app/securityManagement/scenicSpotSecurityEventApi/securityResponseList'({ data }) {
    // Contains answers of all types, views as well as responses.
    const page = pageOf(
      answers.filter(({ eventId }) => eventId === data.scenicSpotSecurityEventId),
      data
    )
    const content = page.content.map(({ userId, type, date }) => {
      const { name: userName, avatar } = personOf(userId)
      return { responseType: type, responseTypeComment: answerTexts[type], createTime: momentText(date), userName, avatar }
    })
    return { ...page, content }
  },
  'api/app/securityManagement/scenicSpotSecurityEventApi/saveSecurityResponse'({ data, user, now }) {
    const emergency = emergencyOf(data.scenicSpotSecurityEventId)
    const status = responseStatusOf(emergency, user)
    // The limit applies to RESPONSE alone. Views and calls are recorded whatever the status, and
    // may be recorded repeatedly.
    if (data.responseType === 'RESPONSE' && status !== 'NO') throw new Refusal(status === 'YES' ? '您已响应' : '已过响应时间')
    answer(emergency, user, data.responseType, now)
    return null
  },

  'api/app/security/securityEventPushApi/list': ({ user }) =>
    pushes
      .filter(({ userId, heeded }) => userId === user.id && !heeded)
      .map(({ id, eventId }) => ({ id, event: shown(emergencyOf(eventId), user) }))
      .filter(({ event }) => event.responseStatus !== 'YES'),
  'api/app/security/securityEventPushApi/close'({ data, user }) {
    heed(data.id, user)
    return null
  },
  'api/app/security/securityEventPushApi/info'({ data, user }) {
    // Opening the details ends the alert just as closing it does.
    heed(data.id, user)
    return null
  },
  /** This counts as a response, be it late. */
  'api/app/security/securityEventPushApi/processing'({ data, user, now }) {
    // The push is heeded before the check below, so it stays heeded even if the response is
    // refused.
    const emergency = heed(data.id, user)
    // Unlike saveSecurityResponse, this lets OVERTIME pass and refuses just a second response.
    if (responseStatusOf(emergency, user) === 'YES') throw new Refusal('您已响应')
    answer(emergency, user, 'RESPONSE', now)
    return null
  }
})
