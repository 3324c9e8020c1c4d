import type { MessageSummary } from '../../src/areas/home/api'
import { dayText, timeText } from '../../src/core/dates.ts'
import type { NoticeChannel } from '../../src/shared/notices/notices'
import { handlers } from '../handlers.ts'
import { inDays, minutesAgo } from '../moments.ts'
import { unreadNotices } from '../notices/notices.ts'
import { accounts, personNamed, type Person } from '../people/people.ts'
import { newId, records } from '../records.ts'

const { guard, manager, external } = accounts

const yesterday = 24 * 60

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
  return { id: newId(), userId: owner.id, messageType, partner, date: minutesAgo(minutes), content, unread }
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
  if (day === inDays(0)) return timeText(date).slice(0, 5)
  return day === inDays(-1) ? '昨天' : day.slice(5)
}

function summaryOf({ id, messageType, partner, date, content, unread }: Chat): MessageSummary {
  const summary = { id, messageType, content, friendlyDisplay: friendlyDisplay(date), newMessageNum: unread }
  if (messageType === 'GROUP') return { ...summary, messageTypeComment: '工作组', groupId: id, groupName: partner }
  if (messageType === 'CUSTOMER_SERVICE') return { ...summary, messageTypeComment: partner }
  const { id: targetUserId, name: targetUserName, avatar: targetAvatar } = personNamed(partner)
  return { ...summary, messageTypeComment: '个人消息', targetUserId, targetUserName, targetAvatar }
}

const chatsOf = ({ id }: Person) => chats.filter(({ userId }) => userId === id)

export const unreadMessages = (user: Person) =>
  chatsOf(user).reduce((total, { unread }) => total + unread, unreadNotices(user).length)

export const messages = handlers({
  'api/app/system/message/getMessageIndexByType'({ user }) {
    const workMessage: Partial<Record<NoticeChannel, number>> = {}
    for (const { type } of unreadNotices(user)) workMessage[type] = (workMessage[type] ?? 0) + 1
    return { workMessage, userMessage: chatsOf(user).map(summaryOf) }
  }
})
