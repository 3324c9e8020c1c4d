/*
 * Builds the message index from three sources: notices by channel, conversations, and open
 * complaints folded into a single row. channelsOf and chatsOf turn them into rows of one shape,
 * each with its unread count and a short date. The total of unread messages uses the same sources,
 * so it falls when readMessage marks something as read in any of them.
 */
import type { MessageSummary } from '../../src/shared/chat/messageIndex'
import { dayText, timeText } from '../../src/core/dates.ts'
import type { NoticeChannel } from '../../src/shared/notices/notices'
import { conversationsOf, readConversation } from './chat.ts'
import { groups } from './groups.ts'
import { handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { newestNotice, readNotices, unreadNotices } from './notices.ts'
import { personOf, type Person } from '../people/people.ts'
import { found } from '../records.ts'
import { complaintsOf, readComplaints } from './complaints.ts'

/**
 * Works by calendar day, not by hours passed: today 14:05:33 gives 14:05, yesterday gives the word
 * for it, and an older 2024-03-09 gives 03-09.
 */
function friendlyDisplay(date: Date): string {
  const day = dayText(date)
  if (day === inDays(0)) return timeText(date).slice(0, 5)
  return day === inDays(-1) ? '昨天' : day.slice(5)
}

/** The user's conversations and the visitors' complaints, the latest first. */
function chatsOf(user: Person): MessageSummary[] {
  // Takes key out, as it only tells which group or person the conversation is with. The rest must
  // keep its date for the sort below.
  const conversations = conversationsOf(user).map(({ key, unread, ...last }) => {
    const summary = { ...last, newMessageNum: unread }
    if (key.groupId) {
      const { id: groupId, name: groupName } = found(groups, key.groupId)
      return {
        ...summary,
        id: `group${groupId}`,
        messageType: 'GROUP' as const,
        messageTypeComment: '工作组',
        groupId,
        groupName
      }
    }
    // A key without a groupId must have a userId, which the exclamation mark takes for granted.
    const { id, name: targetUserName, avatar: targetAvatar } = personOf(key.userId!)
    const target = { targetUserId: id, targetUserName, targetAvatar }
    return { ...summary, id: `user${id}`, messageType: 'USER' as const, messageTypeComment: '个人消息', ...target }
  })
  const complaints = complaintsOf(user)
  // Slicing gives one row or none, so somebody without open complaints sees no such entry. The row
  // shows the newest complaint but counts the unread ones among them all. One without text shows a
  // voice label.
  const service = complaints.slice(0, 1).map(({ date, text }) => ({
    id: 'complaints',
    messageType: 'CUSTOMER_SERVICE' as const,
    messageTypeComment: '吐槽消息',
    date,
    content: text || '[语音]',
    newMessageNum: complaints.filter(({ read }) => !read).length
  }))
  // Sorting needs the real dates, so they are replaced by display text only afterwards.
  return [...conversations, ...service]
    .sort((one, other) => other.date.getTime() - one.date.getTime())
    .map(({ date, ...summary }) => ({ ...summary, friendlyDisplay: friendlyDisplay(date) }))
}

/**
 * The order of these keys is the order of the channel rows in the index.
 */
const channels = { SYSTEM: '系统消息', WORK: '工作通知', WORK_ORDER: '工单消息', NOTICE: '整改通知书', EARLYWARN: '预警消息' }

function unreadByChannel(user: Person) {
  const counts: Partial<Record<NoticeChannel, number>> = {}
  // A channel without unread notices gets no key at all, hence the fallback to 0 in channelsOf.
  // Two unread WORK notices go from undefined to 1 to 2.
  for (const { type } of unreadNotices(user)) counts[type] = (counts[type] ?? 0) + 1
  return counts
}

function channelsOf(user: Person): MessageSummary[] {
  const unread = unreadByChannel(user)
  return (Object.keys(channels) as NoticeChannel[]).flatMap((type) => {
    const newest = newestNotice(user, type)
    // An empty array disappears in flatMap, so a channel without any notice has no row.
    if (!newest) return []
    // A notice stores its date as text, so it is parsed again before being shortened.
    const { content, date } = newest
    return {
      id: type,
      messageType: type,
      messageTypeComment: channels[type],
      content,
      friendlyDisplay: friendlyDisplay(new Date(date)),
      newMessageNum: unread[type] ?? 0
    }
  })
}

/**
 * The sum starts from the unread notices: 3 of those and chats with 2 and 1 make 6.
 */
export const unreadMessages = (user: Person) =>
  chatsOf(user).reduce((total, { newMessageNum }) => total + newMessageNum, unreadNotices(user).length)

export const messages = handlers({
  'api/app/system/message/getMessageIndexByType': ({ user }) => ({
    workMessage: unreadByChannel(user),
    userMessage: chatsOf(user)
  }),
  'api/app/system/message/getMessageIndex': ({ user }) => [...channelsOf(user), ...chatsOf(user)],
  'api/app/system/message/readMessage'({ data: { type, messageId, ...key }, user }) {
    // messageId may hold several ids joined by commas, and is passed on as undefined when absent.
    // A type matching neither branch is taken as a notice channel.
    if (type === 'USER') readConversation(user, key, messageId?.split(','))
    else if (type === 'CUSTOMER_SERVICE') readComplaints(user)
    else readNotices(user, type)
    return null
  }
})
