import type { MessageSummary, NoticeChannel } from '../../src/areas/home/api'
import { dayText, timeText } from '../../src/core/dates.ts'
import type { Handlers } from '../handlers.ts'
import { accounts, people, personNamed, type Person } from '../people/people.ts'
import { dayAt, newId, pageOf, records } from '../records.ts'

const { guard, manager, external } = accounts

const ago = (minutes: number) => new Date(Date.now() - minutes * 60_000)
const yesterday = 24 * 60

function notice(reader: Person, type: NoticeChannel, minutes: number, content: string, read = false) {
  return { id: newId(), userId: reader.id, type, date: ago(minutes), content, read }
}

/** Newest first. */
const notices = records(() => [
  ...people.map((person) => notice(person, 'SYSTEM', 28, '系统将于今晚23:00升级，约10分钟')),
  ...['王敏提交了请假', '赵建国提交了请假', '陈晓芸提交了请假', '孙浩提交了调班', '崔敏提交了物资'].map((what, index) =>
    notice(manager, 'WORK', 48 + 35 * index, `${what}申请，等待您审批`)
  ),
  notice(manager, 'WORK_ORDER', 70, '北门3号闸机离线，已派单给您'),
  notice(manager, 'WORK_ORDER', 115, '停车场道闸不抬杆，已派单给您'),
  notice(manager, 'NOTICE', yesterday, '西线步道护栏松动，请3日内回复', true),
  notice(guard, 'WORK', 55, '您的调班申请已通过'),
  notice(guard, 'WORK_ORDER', yesterday, '您上报的岗亭照明故障已修复', true),
  notice(external, 'WORK', 40, '花溪广场今日增加一次保洁')
])

/** Sends someone a work notice. */
export function tell(reader: Person, content: string) {
  notices.unshift(notice(reader, 'WORK', 0, content))
}

interface Chat {
  id: string
  userId: string
  messageType: MessageSummary['messageType']
  /** Whom it is with: a person, a group or a service. */
  partner: string
  date: Date
  content: string
  unread: number
}

function chat(
  owner: Person,
  messageType: Chat['messageType'],
  partner: string,
  minutes: number,
  content: string,
  unread = 0
): Chat {
  return { id: newId(), userId: owner.id, messageType, partner, date: ago(minutes), content, unread }
}

/** Newest first. */
const chats = records(() => [
  chat(manager, 'GROUP', '北门班组', 9, '赵建国：交接班本我放岗亭了', 4),
  chat(manager, 'USER', '周立', 20, '[语音] 8"'),
  chat(manager, 'USER', '陈晓芸', yesterday, '好的，谢谢！'),
  chat(guard, 'GROUP', '北门班组', 9, '赵建国：交接班本我放岗亭了', 2),
  chat(guard, 'USER', '周立', 35, '明天早班你在北门，记得带对讲机', 1),
  chat(guard, 'CUSTOMER_SERVICE', '客服中心', yesterday, '您反映的岗亭漏雨已安排维修'),
  chat(external, 'GROUP', '外包保洁组', 15, '黎明辉：下午集中清扫西线步道', 1),
  chat(external, 'USER', '黎明辉', yesterday, '辛苦了')
])

function friendlyDisplay(date: Date): string {
  const day = dayText(date)
  if (day === dayText(dayAt(0))) return timeText(date).slice(0, 5)
  return day === dayText(dayAt(-1)) ? '昨天' : day.slice(5)
}

function summaryOf({ id, messageType, partner, date, content, unread }: Chat): MessageSummary {
  const summary = { id, messageType, content, friendlyDisplay: friendlyDisplay(date), newMessageNum: unread }
  if (messageType === 'GROUP') return { ...summary, messageTypeComment: '工作组', groupId: id, groupName: partner }
  if (messageType === 'CUSTOMER_SERVICE') return { ...summary, messageTypeComment: partner }
  const { id: targetUserId, name: targetUserName, avatar: targetAvatar } = personNamed(partner)
  return { ...summary, messageTypeComment: '个人消息', targetUserId, targetUserName, targetAvatar }
}

const unreadNotices = ({ id }: Person) => notices.filter(({ userId, read }) => userId === id && !read)
const chatsOf = ({ id }: Person) => chats.filter(({ userId }) => userId === id)

export const unreadMessages = (user: Person) =>
  chatsOf(user).reduce((total, { unread }) => total + unread, unreadNotices(user).length)

export const messages: Handlers<
  'api/app/system/message/getNotification' | 'api/app/system/message/getMessageIndexByType'
> = {
  'api/app/system/message/getNotification'({ data, user }) {
    const found = notices.filter(({ userId, type }) => userId === user.id && type === data.type)
    return pageOf(
      found.map(({ id, content, date }) => ({ id, content, date: `${dayText(date)} ${timeText(date)}` })),
      data
    )
  },
  'api/app/system/message/getMessageIndexByType'({ user }) {
    const workMessage: Partial<Record<NoticeChannel, number>> = {}
    for (const { type } of unreadNotices(user)) workMessage[type] = (workMessage[type] ?? 0) + 1
    return { workMessage, userMessage: chatsOf(user).map(summaryOf) }
  }
}
