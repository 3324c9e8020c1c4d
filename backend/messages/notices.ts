/*
 * Stores each person's notices and serves them by channel. tell is the way for other modules to
 * add one, and the message index reads the newest and the unread through the exported helpers. New
 * notices go to the front, and newestNotice depends on that order within each reader's channel.
 * Marking as read changes the stored objects, so the unread list shrinks at once.
 */
import type { NoticeChannel, NoticeSubjects, WorkNotice } from '../../src/shared/notices/notices'
import { handlers } from '../handlers.ts'
import { minutesAgo, momentText } from '../moments.ts'
import { accounts, people, type Person } from '../people/people.ts'
import { pageOf, records } from '../records.ts'

const { guard, manager, external } = accounts

/**
 * Ties subType to the channel: naming another type changes which subjects the compiler accepts.
 */
interface Told<Channel extends NoticeChannel> {
  /** A work notice, unless another channel is named. */
  type?: Channel
  title: string
  content: string
  /** Says which page the notice leads to. */
  subType: NoticeSubjects[Channel]
  /** The record it is about. Without one it leads to the list. */
  applyId?: string
}

interface Notice extends WorkNotice {
  userId: string
  type: NoticeChannel
  read: boolean
}

/**
 * The order of the spread matters. told may replace the default type and applyId, but reader, date
 * and read come after it and can't be overridden.
 */
function notice<Channel extends NoticeChannel = 'WORK'>(
  reader: Person,
  minutes: number,
  told: Told<Channel>,
  read = false
): Notice {
  return { type: 'WORK', applyId: '', ...told, userId: reader.id, date: momentText(minutesAgo(minutes)), read }
}

const yesterday = 24 * 60
/**
 * The const assertion keeps the literal types, which Told needs to match the subject with the
 * channel.
 */
const fault = { type: 'WORK_ORDER', title: '故障单', subType: 'WORK_ORDER' } as const
/**
 * Become approval notices for the manager, 35 minutes apart: 48, 83, 118, 153 and 188 minutes old.
 * Adding a name at the top makes it the newest.
 */
const waiting = [
  ['王敏', '请假', 'LEAVE'],
  ['赵建国', '请假', 'LEAVE'],
  ['陈晓芸', '请假', 'LEAVE'],
  ['孙浩', '调班', 'CHANGE'],
  ['崔敏', '物资', 'MATERIAL_APPLY']
] as const

/** Newest first. */
const notices = records(() => [
  ...people.map((person) =>
    notice(person, 28, { type: 'SYSTEM', title: '系统升级', content: '系统将于今晚23:00升级，约10分钟', subType: '' })
  ),
  ...waiting.map(([name, kind, subType], index) =>
    notice(manager, 48 + 35 * index, { title: `${kind}审批`, content: `${name}提交了${kind}申请，等待您审批`, subType })
  ),
  notice(manager, 70, { ...fault, content: '北门3号闸机读卡失灵，已派单给您', applyId: '1' }),
  notice(manager, 115, { ...fault, content: '北门停车场道闸不抬杆，已派单给您', applyId: '3' }),
  notice(
    manager,
    yesterday,
    { type: 'NOTICE', title: '整改通知书', content: '西线步道护栏松动，请3日内回复', subType: '', applyId: '1' },
    true
  ),
  notice(
    manager,
    yesterday + 90,
    { type: 'EARLYWARN', title: '越界侦测', content: '西门围栏22:40有人翻越，已通知值班人员', subType: '' },
    true
  ),
  notice(guard, 55, { title: '调班申请', content: '您的调班申请已通过', subType: 'MY_CHANGE', applyId: '3' }),
  notice(guard, yesterday, { ...fault, content: '您上报的北门1号路灯故障已修复', applyId: '17' }, true),
  notice(external, 40, { title: '巡检任务', content: '花溪广场今日增加一次巡检', subType: 'PATROL_TASK', applyId: '3' })
])

/** Tells somebody what has happened, and leads them to the record. */
export function tell<Channel extends NoticeChannel = 'WORK'>(reader: Person, told: Told<Channel>) {
  // Starts unread and dated now, at the front, so it becomes the newest of its channel.
  notices.unshift(notice(reader, 0, told))
}

/**
 * Covers all channels together; callers that need them apart count by type.
 */
export const unreadNotices = ({ id }: Person) => notices.filter(({ userId, read }) => userId === id && !read)

const noticesOf = ({ id }: Person, channel: NoticeChannel) =>
  notices.filter(({ userId, type }) => userId === id && type === channel)

/**
 * Undefined when the reader has nothing in the channel, which the index uses to leave the row out.
 */
export const newestNotice = (reader: Person, channel: NoticeChannel) => noticesOf(reader, channel)[0]

export function readNotices(reader: Person, channel: NoticeChannel) {
  // The filtered array holds the stored objects themselves, so setting read here lasts.
  for (const notice of noticesOf(reader, channel)) notice.read = true
}

export const noticeOperations = handlers({
  'api/app/system/message/getNotification'({ data, user }) {
    const page = pageOf(noticesOf(user, data.type), data)
    // Drops userId, type and read, which the reply doesn't carry.
    const shown = ({ title, content, date, subType, applyId }: Notice) => ({ title, content, date, subType, applyId })
    return { ...page, content: page.content.map(shown) }
  }
})
