/*
 * Keeps meetings with their hosts, attendees and sign-ins, and answers the requests to plan, list,
 * open and attend them. Status and attendance numbers aren't stored but worked out for each reply
 * from the start, the length and the three lists of ids. Saving creates a meeting or changes one
 * that hasn't begun, then notifies those involved; signing in adds to presentIds, from which the
 * counts and the lists of names follow.
 */
import { randomInt } from 'node:crypto'
import type { AttendeeGroup, MeetingRow, MeetingStatus } from '../../src/areas/duty/meetings/api'
import { dayText, readDate, timeText, weekdayText } from '../../src/core/dates.ts'
import { allow, Envelope, handlers, Refusal } from '../handlers.ts'
import { places } from '../map/places.ts'
import { dayAt, inDays, minutesAgo } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { found, newId, records } from '../records.ts'
import { codePicture } from './meetingCodes.ts'

interface Meeting {
  id: string
  title: string
  start: Date
  minutes: number
  address: string
  /**
   * Hosts and attendees are separate lists that may overlap; a host counts as expected only when
   * listed in userIds too.
   */
  hostIds: string[]
  userIds: string[]
  /** Who has signed in, expected or not. */
  presentIds: string[]
  content: string
  requireContent: string
}

/**
 * Names are parted by single spaces. An empty text would yield one empty name to look up, which is
 * why meeting checks present before calling this.
 */
const idsOf = (names: string) => names.split(' ').map((name) => personNamed(name).id)

function meeting(
  title: string,
  start: Date,
  minutes: number,
  address: string,
  hosts: string,
  users: string,
  present = ''
): Meeting {
  return {
    id: newId(),
    title,
    start,
    minutes,
    address,
    hostIds: idsOf(hosts),
    userIds: idsOf(users),
    presentIds: present ? idsOf(present) : [],
    content: `${title}：通报近期情况，明确各岗位分工和时间安排。`,
    requireContent: '请提前5分钟到场签到，手机调至静音。'
  }
}

const everybody = '李清 周立 王敏 陆海 贺春花 程建军'
const hall = `${places.office.name}三楼会议室`

/** One of today is under way, be it just after midnight. */
const underWay = () => new Date(Math.max(minutesAgo(20).getTime(), dayAt(0).getTime()))

/**
 * In no order of time; getLatelyMeeting sorts for itself.
 */
const meetings = records(() => [
  meeting('元宵灯会安保协调会', dayAt(1, '09:30'), 60, hall, '李清', `${everybody} 赵建国 陈晓芸`),
  meeting('索道年检准备会', dayAt(3, '14:00'), 90, places.cableStation.name, '程建军', everybody),
  meeting('客流疏导例会', underWay(), 60, hall, '李清 周立', '李清 周立 王敏 赵建国 孙浩 何伟', '周立 孙浩 崔敏'),
  meeting('防火值班部署会', dayAt(-1, '15:00'), 45, hall, '林静', '李清 周立 汪秀英 程建军', '李清 汪秀英')
])

/**
 * Takes just the two fields it needs, so a form can be checked before it becomes a meeting. 90
 * minutes from 14:00 end at 15:30.
 */
const endOf = ({ start, minutes }: Pick<Meeting, 'start' | 'minutes'>) => new Date(start.getTime() + minutes * 60_000)
/**
 * Having signed in isn't enough here: those who came uninvited are let in by separate checks on
 * presentIds.
 */
const takesPart = ({ hostIds, userIds }: Meeting, { id }: Person) => hostIds.includes(id) || userIds.includes(id)

/** The meetings that somebody is asked to, or holds. */
export const meetingsOf = (user: Person) => meetings.filter((meeting) => takesPart(meeting, user))

/**
 * With six people expected and three present, one of them uninvited, arrive is 6, arrived 2,
 * notArrive 4 and tempArrive 1. So arrived and notArrive add up to arrive, and tempArrive stands
 * apart.
 */
const groups: Record<AttendeeGroup, (meeting: Meeting) => string[]> = {
  // Those expected, whether they came or not.
  arrive: ({ userIds }) => userIds,
  arrived: ({ userIds, presentIds }) => userIds.filter((id) => presentIds.includes(id)),
  notArrive: ({ userIds, presentIds }) => userIds.filter((id) => !presentIds.includes(id)),
  tempArrive: ({ userIds, presentIds }) => presentIds.filter((id) => !userIds.includes(id))
}

/** Until it begins, the hosts may change it; to the others it is new. */
function statusOf(meeting: Meeting, isHost: boolean, now: Date): [status: MeetingStatus, comment: string] {
  if (now < meeting.start) return [isHost ? 'AUDIT' : 'NEW', '未开始']
  // The moment of the start already counts as under way, and the moment of the end as over.
  return now < endOf(meeting) ? ['ING', '进行中'] : ['END', '已结束']
}

function rowOf(meeting: Meeting, reader: Person, now: Date): MeetingRow {
  const { id, title, start, minutes, hostIds } = meeting
  // The row depends on its reader: before the start, hosts and others get a different status for
  // the same meeting.
  const myHost = hostIds.includes(reader.id)
  const [status, statusComment] = statusOf(meeting, myHost, now)
  // Uses the same groups as clickTypeViewUser, so a number and the names behind it agree.
  const count = (group: AttendeeGroup) => groups[group](meeting).length
  return {
    id,
    title,
    status,
    statusComment,
    myHost,
    startTime: timeText(start).slice(0, 5),
    useTime: minutes,
    comperesName: hostIds.map((hostId) => personOf(hostId).name),
    arrive: count('arrive'),
    arrived: count('arrived'),
    notArrive: count('notArrive'),
    tempArrive: count('tempArrive')
  }
}

const refsOf = (ids: string[]) => ids.map((id) => userRefOf(personOf(id)))
/**
 * The picture carries a prefix before the id, whereas meetingSignIn looks a meeting up by the bare
 * id.
 */
const codeOf = ({ id }: Meeting) => `MEETING-${id}`
/** Whoever can't scan the code of a meeting types it. */
const shortId = () => String(randomInt(100_000, 1_000_000))

/**
 * The position is the distance from today in days: 0, 1, 2.
 */
const nearDays = ['今天', '明天', '后天']

export const meetingOperations = handlers({
  'api/app/meeting/meetingApi/getLatelyMeeting'({ user, now }) {
    const coming = meetings
      .filter((meeting) => meeting.start > now && takesPart(meeting, user))
      .sort((one, other) => one.start.getTime() - other.start.getTime())
    return {
      children: coming.map(({ id, title, start, minutes, address }) => {
        // Beyond the day after next this is -1, for which nearDays holds nothing, so the date is
        // shown as month and day, such as 03-14.
        const days = nearDays.findIndex((_, offset) => inDays(offset) === dayText(start))
        return {
          id,
          title,
          startDate: nearDays[days] ?? dayText(start).slice(5),
          startTime: timeText(start).slice(0, 5),
          address,
          useTime: `预计${minutes}分钟`
        }
      }),
      total: coming.length
    }
  },
  'api/app/meeting/meetingApi/monthMeeting'({ data: { month }, user }) {
    // Several meetings on one day would repeat it; the Set below leaves one. The month is matched
    // as the beginning of the day's text.
    const days = meetings.filter((meeting) => takesPart(meeting, user)).map(({ start }) => dayText(start))
    return [...new Set(days)].filter((day) => day.startsWith(month))
  },
  'api/app/meeting/meetingApi/commonList'({ data: { meetingDate, myType }, user, now }) {
    // Whatever isn't MYHOST means invited, so hosts who aren't attendees as well find their
    // meeting only under MYHOST.
    const side = myType === 'MYHOST' ? 'hostIds' : 'userIds'
    return meetings
      .filter((meeting) => dayText(meeting.start) === meetingDate && meeting[side].includes(user.id))
      .map((meeting) => rowOf(meeting, user, now))
  },
  async 'api/app/meeting/meetingApi/get'({ data, user, now }) {
    const meeting = found(meetings, data.id, '会议不存在')
    // Somebody who signed in uninvited may open the meeting from then on.
    allow(takesPart(meeting, user) || meeting.presentIds.includes(user.id))
    const { start, hostIds, userIds, address, content, requireContent } = meeting
    // Only hosts get the code; for others the field is empty and no picture is drawn.
    return {
      ...rowOf(meeting, user, now),
      address,
      content,
      requireContent,
      meetingDate: dayText(start),
      meetingWeek: weekdayText(start),
      qrCode: hostIds.includes(user.id) ? await codePicture(codeOf(meeting)) : '',
      comperes: refsOf(hostIds),
      users: refsOf(userIds),
      userNumber: userIds.length
    }
  },
  'api/app/meeting/meetingApi/meetingSignIn'({ data, user, now }) {
    // No invitation is asked for: whoever isn't expected may sign in and is then counted under
    // tempArrive.
    const meeting = found(meetings, data.meetingId, '会议不存在，请核对二维码')
    // A meeting at 14:00 takes sign-ins from 13:30 on, that minute included.
    if (now.getTime() < meeting.start.getTime() - 30 * 60_000) throw new Refusal('会议开始前30分钟内才能签到')
    if (now > endOf(meeting)) throw new Refusal('会议已结束')
    // Keeps presentIds free of duplicates, which would otherwise inflate the counts.
    if (meeting.presentIds.includes(user.id)) throw new Refusal('您已签到')
    meeting.presentIds.push(user.id)
    return new Envelope({ data: null, msg: '签到成功' })
  },
  'api/app/meeting/meetingApi/clickTypeViewUser'({ data, user }) {
    const meeting = found(meetings, data.meetingId, '会议不存在')
    allow(takesPart(meeting, user) || meeting.presentIds.includes(user.id))
    return refsOf(groups[data.type](meeting))
  },
  'api/app/meeting/meetingApi/saveCommonMeeting'({ data, user, now }) {
    const { id, title, startTime, useTime, address, comperesIds: hostIds, usersIds: userIds, content, requireContent } = data
    // Has neither id nor presentIds, so that a change leaves both as they were.
    const form = {
      title,
      start: readDate(startTime),
      minutes: Number(useTime),
      address,
      hostIds,
      userIds,
      content,
      requireContent
    }
    const known = id ? found(meetings, id, '会议不存在') : undefined
    if (known) {
      // Asks the stored hosts, not those in the form, so nobody gains the right by naming
      // themselves. The checks come before the meeting is touched.
      allow(known.hostIds.includes(user.id))
      if (known.start <= now) throw new Refusal('会议已开始，不能修改')
    }
    // One that has just begun may still be called.
    if (endOf(form) < now) throw new Refusal('会议结束时间不能早于当前时间')
    // A known meeting is changed in place and stays where it is in the list. A new one gets a
    // short id and nobody present.
    const meeting: Meeting = Object.assign(known ?? { id: shortId(), presentIds: [] }, form)
    if (!known) meetings.push(meeting)
    // The Set makes sure that a host who also attends is told once; the person saving isn't told
    // at all.
    for (const userId of new Set([...hostIds, ...userIds])) {
      if (userId === user.id) continue
      const content = `${known ? '会议有变更' : '邀请您参加会议'}：${title}，${startTime}，${address}`
      tell(personOf(userId), { title: '会议通知', content, subType: 'MEETING', applyId: meeting.id })
    }
    return null
  }
})
