/*
 * Keeps all chat messages in one list, oldest first, and works out conversations, unread counts
 * and read marks from it for each user. A message names its group or receiver; keyFor turns that
 * into the conversation as one user sees it, and talk uses this to select messages for paging,
 * search and read marks. Keys sent with a request pass through keyIn first. New messages are
 * pushed at the end, which keeps the order that conversationsOf and getMessage rely on.
 */
import type { ChatKey, ChatMessage, ChatMessageType } from '../../src/shared/chat/chat'
import { assignComplaint } from './complaints.ts'
import { secondsOf, soundAt, videoAt } from '../files.ts'
import { handlers, Refusal } from '../handlers.ts'
import { minutesAgo, minuteText } from '../moments.ts'
import { accounts, personNamed, personOf, type Person } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { randomId, records } from '../records.ts'
import { waitFor } from '../waiting.ts'
import { groupOf, groups } from './groups.ts'

interface Message {
  id: string
  from: string
  /** To whom, or in which group. */
  to: ChatKey
  date: Date
  type: ChatMessageType
  content: string
  /**
   * Ids of those who have seen the message. sendMessage starts it with the sender, which is why
   * isRead asks for more than one.
   */
  readBy: Set<string>
}

/**
 * The minutes count back from now, so a larger number means an older message.
 */
type Written = [from: string, minutes: number, content: string, type?: ChatMessageType]

/**
 * The last messages, as many as unread says, are new: with 4 of 10, those from index 6 on. The
 * people in unreadFor are missing from the readers of these; older ones were read by all members.
 */
function messagesTo(to: ChatKey, unreadFor: readonly string[], written: readonly Written[], unread: number): Message[] {
  return written.map(([from, minutes, content, type = 'TEXT'], index) => {
    const isNew = index >= written.length - unread
    const members = to.groupId ? groups.find(({ id }) => id === to.groupId)!.userIds : [to.userId!, personNamed(from).id]
    const readBy = new Set(members.filter((member) => !isNew || !unreadFor.includes(personOf(member).name)))
    return { id: randomId(), from: personNamed(from).id, to, date: minutesAgo(minutes), type, content, readBy }
  })
}

/** Between two: each message names the other by who wrote it. */
const between = (one: string, other: string, written: readonly Written[], unread = 0) =>
  written.flatMap((message, index) => {
    const reader = message[0] === one ? other : one
    // The receiver changes from message to message, so each goes through messagesTo alone, with 1
    // or 0 for whether it is new.
    return messagesTo({ userId: personNamed(reader).id }, [reader], [message], index >= written.length - unread ? 1 : 0)
  })

/**
 * In minutes, so yesterday + 90 is 25 and a half hours ago.
 */
const yesterday = 24 * 60

/** Oldest first. */
const messages = records(() =>
  [
    ...messagesTo(
      { groupId: '1' },
      ['李清', '王敏'],
      [
        ['周立', yesterday + 90, '明天早班：王敏、赵建国北门，孙浩停车场。'],
        ['王敏', yesterday + 84, '收到'],
        ['赵建国', yesterday + 83, '收到，对讲机我带。'],
        ['李清', yesterday + 60, '节前客流大，闸机前多留一个人。'],
        ['陈晓芸', 42, photoAt(21), 'IMAGE'],
        ['李清', 31, '护栏先用警戒带围一下，别让游客靠近。'],
        ['陈晓芸', 28, soundAt(8), 'VOICE'],
        ['孙浩', 16, '停车场已开放二号场'],
        ['陈晓芸', 10, '警戒带拉好了'],
        ['赵建国', 9, '交接班本我放岗亭了']
      ],
      4
    ),
    ...messagesTo(
      { groupId: '2' },
      ['贺春花'],
      [
        ['黎明辉', yesterday, '今天辛苦大家了'],
        ['黎明辉', 15, '下午集中清扫西线步道']
      ],
      1
    ),
    ...between('李清', '周立', [
      ['李清', 50, '晚上的巡查谁带队？'],
      ['周立', 44, '我带，孙浩和何伟一起。'],
      ['周立', 43, videoAt(5), 'VIDEO'],
      ['周立', 20, soundAt(8), 'VOICE']
    ]),
    ...between('李清', '陈晓芸', [
      ['李清', yesterday + 5, '调休批了，周四不用来。'],
      ['陈晓芸', yesterday, '好的，谢谢！']
    ]),
    ...between('周立', '王敏', [['周立', 35, '明天早班你在北门，记得带对讲机']], 1),
    ...between('黎明辉', '贺春花', [['黎明辉', yesterday, '辛苦了']])
  ].sort((one, other) => one.date.getTime() - other.date.getTime())
)

/** With whom the message makes the user talk; nothing where it isn't for them. */
function keyFor({ id }: Person, { from, to }: Message): ChatKey | undefined {
  // Membership is looked up as it is now, so whoever leaves a group no longer sees its older
  // messages either.
  if (to.groupId) return groups.find((group) => group.id === to.groupId)?.userIds.includes(id) ? to : undefined
  // The sender finds the message under the receiver, the receiver under the sender. Thus both see
  // the same talk, each under the other's id.
  if (from === id) return to
  return to.userId === id ? { userId: from } : undefined
}

/**
 * Both fields are compared, so a person and a group with the same id stay apart.
 */
const sameKey = (one: ChatKey | undefined, other: ChatKey) =>
  one !== undefined && one.userId === other.userId && one.groupId === other.groupId

/**
 * Returns a fresh key with a single field, since sameKey would fail on a request that carries
 * both. A groupId wins over a userId, and nobody can talk to themselves.
 */
function keyIn(user: Person, { userId, groupId }: ChatKey): ChatKey {
  if (groupId) return { groupId: groupOf(user, groupId).id }
  if (!userId || userId === user.id) throw new Refusal('请选择聊天对象')
  return { userId: personOf(userId).id }
}

const talk = (user: Person, key: ChatKey) => messages.filter((message) => sameKey(keyFor(user, message), key))

const isUnread = (user: Person, { from, readBy }: Message) => from !== user.id && !readBy.has(user.id)
/**
 * One reader besides the sender is enough, even in a large group.
 */
const isRead = ({ readBy }: Message) => readBy.size > 1

function shown(user: Person, message: Message): ChatMessage {
  const { id, from, date, type, content } = message
  const { name: userName, avatar } = personOf(from)
  const isMine = from === user.id
  // The status answers two questions: for one's own message whether somebody else has read it, for
  // another's whether this user has. A video's cover is its own path with the ending replaced, so
  // clip.mp4 leads to clip.jpg.
  return {
    id,
    createTime: minuteText(date),
    messageType: type,
    content,
    isMine,
    status: (isMine ? isRead(message) : message.readBy.has(user.id)) ? 'READ' : 'UNREAD',
    userId: from,
    userName,
    avatar,
    ...(type !== 'TEXT' && type !== 'VOICE' && content.startsWith('/files') ? {} : { size: '800,600' }),
    ...(type === 'VIDEO' && { cover: content.replace(/\w+$/, 'jpg') }),
    ...(type === 'VOICE' && { duration: secondsOf(content) })
  }
}

/** How a message reads in one line. */
function inShort({ type, content }: Message): string {
  // All four texts are built before one is picked, so secondsOf is also called with the content of
  // texts and pictures.
  return { TEXT: content, IMAGE: '[图片]', VIDEO: '[视频]', VOICE: `[语音] ${secondsOf(content)}"` }[type]
}

/** The user's conversations, the latest first, with the last message of each in short. */
export function conversationsOf(user: Person) {
  const conversations: { key: ChatKey; last: Message; unread: number }[] = []
  // Going backwards, the first message met for a key is the latest of its conversation. So the
  // conversations come out newest first without sorting, and older messages only add to unread.
  // toReversed makes a copy and leaves the shared list as it is.
  for (const message of messages.toReversed()) {
    const key = keyFor(user, message)
    if (!key) continue
    let conversation = conversations.find((known) => sameKey(known.key, key))
    if (!conversation) conversations.push((conversation = { key, last: message, unread: 0 }))
    if (isUnread(user, message)) conversation.unread += 1
  }
  return conversations.map(({ key, last, unread }) => ({
    key,
    unread,
    date: last.date,
    content: key.groupId && last.from !== user.id ? `${personOf(last.from).name}：${inShort(last)}` : inShort(last)
  }))
}

export function readConversation(user: Person, key: ChatKey, only?: readonly string[]) {
  // Without a list of ids the whole conversation is marked; an empty list marks nothing. Adding a
  // reader twice does no harm in a Set.
  for (const message of talk(user, keyIn(user, key))) if (!only || only.includes(message.id)) message.readBy.add(user.id)
}

/** How often two have written to each other. */
export const messagesBetween = (user: Person, userId: string) => talk(user, { userId }).length

export const chatOperations = handlers({
  async 'api/app/system/message/getMessage'({ data, user, signal }) {
    const key = keyIn(user, data)
    const size = Number(data.pageSize) || 10
    if (data.type === 'NEW') {
      // Filters afresh at each call, because messages may arrive during the wait. No news must
      // become undefined, as an empty array would count as a result. Nothing is marked as read
      // here, so the same messages come back until readConversation has run.
      const look = () => talk(user, key).filter((message) => isUnread(user, message))
      const news = await waitFor(() => (look().length ? look() : undefined), 25, signal)
      return { content: (news ?? []).slice(0, size).map((message) => shown(user, message)) }
    }
    const all = talk(user, key)
    // The page ends just before messageId, or at the newest message without one. With size 10 and
    // the message at index 20, it holds 10 to 19. An unknown id gives -1 and an empty page;
    // without Math.max, slice would count negative numbers from the end.
    const end = data.messageId ? all.findIndex(({ id }) => id === data.messageId) : all.length
    const content = all.slice(Math.max(end - size, 0), Math.max(end, 0)).map((message) => shown(user, message))
    return { content, totalElements: all.length }
  },
  'api/app/system/message/sendMessage'({ data: { content, type = 'TEXT', ...to }, user, now }) {
    // What is left of the data after content and type is the address. It is checked before the
    // content, so a wrong partner is refused first.
    const key = keyIn(user, to)
    if (!content) throw new Refusal('消息不能为空')
    if (key.groupId && groupOf(user, key.groupId).frozen) throw new Refusal('该工作组已冻结，暂时不能发送消息')
    const message = {
      id: randomId(),
      from: user.id,
      to: key,
      date: now,
      type,
      content,
      readBy: new Set([user.id])
    }
    messages.push(message)
    return shown(user, message)
  },
  'api/app/system/message/searchMessage'({ data: { search = '', day = '', type, ...of }, user }) {
    const all = talk(user, keyIn(user, of)).toReversed()
    if (type === 'TEXT') {
      // The day is compared with the start of the finished time text, so this filter has to follow
      // shown.
      return all
        .filter((message) => message.type === 'TEXT' && message.content.includes(search))
        .map((message) => shown(user, message))
        .filter(({ createTime }) => createTime.startsWith(day))
    }
    // Pictures and videos are grouped under keys such as 2024年3月; getMonth counts from 0, hence
    // the 1 added. Keys keep the order in which they are added, so the newest month comes first.
    const months: Record<string, ChatMessage[]> = {}
    for (const message of all.filter((message) => message.type === 'IMAGE' || message.type === 'VIDEO')) {
      const month = `${message.date.getFullYear()}年${message.date.getMonth() + 1}月`
      months[month] = [...(months[month] ?? []), shown(user, message)]
    }
    return months
  },
  'api/app/system/message/complainTypeOptions': () =>
    ['骚扰信息', '不实消息', '泄露工作信息', '其他'].map((name, index) => ({ id: String(index + 1), name })),
  'api/app/system/message/complain'({ data, user }) {
    if (!data.complainTypeId) throw new Refusal('请选择投诉类型')
    if (!data.complainReason.trim()) throw new Refusal('请填写投诉内容')
    // Despite its name, defendantUserId holds a group's id when the type is WORK_GROUP.
    const about =
      data.defendantType === 'WORK_GROUP' ? groupOf(user, data.defendantUserId).name : personOf(data.defendantUserId).name
    // Whoever complains doesn't deal with it.
    const handler = user === accounts.manager ? personNamed('林静') : accounts.manager
    assignComplaint(handler, user, `投诉“${about}”：${data.complainReason}`)
    return null
  }
})
