/*
 * Holds the rectification notices with their answers, and the applications to archive them. A
 * notice's status follows from its archived flag, its manager's first answer and its end date, so
 * nothing has to update it as days pass. The manager applies through submit, approvalKind runs the
 * approval, and a granted application sets archived on the notice it refers to by id. After that,
 * isSubmitted keeps the manager from applying again.
 */
import { dayText } from '../../src/core/dates.ts'
import type { RectificationTaskStatus } from '../../src/areas/checks/rectification/api'
import { approvalKind, earlier, statusOf, type Application } from '../approvals/approvals.ts'
import { allow } from '../handlers.ts'
import { hoursAgo, inDays, minuteText } from '../moments.ts'
import { accounts, personNamed, personOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, records } from '../records.ts'

interface Reply {
  id: string
  userId: string
  date: Date
  content: string
  /** Addresses of photos, joined by commas. */
  image: string
}

export interface Notice {
  id: string
  title: string
  /** HTML */
  content: string
  issuerId: string
  /** Who has to put it right, and to answer. */
  managerId: string
  date: Date
  /**
   * The last day that still counts as on time, as text that noticeStatusOf can compare with
   * another day.
   */
  endDate: string
  replies: Reply[]
  /** Others who were sent it. */
  readerIds: string[]
  archived: boolean
}

const reply = (userId: string, hours: number, content: string, image = ''): Reply => ({
  id: newId(),
  userId,
  date: hoursAgo(hours),
  content,
  image
})

interface Finding {
  place: string
  fault: string
  issuer: string
  manager: string
  /** How many days ago it was issued, answered and had to be done. */
  issued: number
  answered?: number
  due: number
  archived?: boolean
}

/**
 * Turns days ago into dates. Issued 11, answered 5 and due 8 give an end date eight days back and
 * an answer five days back, so that notice shows as OVERDUE_REPLIED. Without answered there is no
 * reply at all; 0 would still make one, for now.
 */
function noticeOf({ place, fault, issuer, manager, issued, answered, due, archived = false }: Finding): Notice {
  const managerId = personNamed(manager).id
  const answer =
    answered === undefined ? [] : [reply(managerId, 24 * answered, '已整改完成，请复查。', photosAt(900 + issued, 2))]
  return {
    id: newId(),
    title: `${place}${fault}整改通知书`,
    content: `<p>检查发现${place}<strong>${fault}</strong>，请按期完成整改，并附整改后的照片回复。</p>`,
    managerId,
    archived,
    issuerId: personNamed(issuer).id,
    date: hoursAgo(24 * issued),
    endDate: inDays(-due),
    replies: answer,
    readerIds: []
  }
}

const office = { issuer: '林静', manager: '李清' }

/** What the office and other departments have found. Newest first. */
export const rectificationNotices = records((): Notice[] => [
  {
    id: newId(),
    title: '西线步道护栏松动整改通知书',
    content: `<p>巡查发现西线步道<strong>三处护栏松动</strong>，存在安全隐患，请按以下要求整改：</p>
      <ol><li>立即拉警戒带，专人看守；</li><li>三日内完成加固并复查；</li><li>排查同一路段其余护栏。</li></ol>`,
    issuerId: personNamed('林静').id,
    managerId: accounts.manager.id,
    date: hoursAgo(24),
    endDate: inDays(2),
    replies: [reply(personNamed('周立').id, 20, '警戒带已拉好，安排了两人看守。')],
    readerIds: [personNamed('周立').id],
    archived: false
  },
  noticeOf({ place: '花溪广场', fault: '垃圾清运不及时', issuer: '李清', manager: '汪秀英', issued: 3, answered: 1, due: 0 }),
  noticeOf({ place: '配电房', fault: '杂物堆放', issuer: '李清', manager: '程建军', issued: 4, answered: 2, due: 1 }),
  noticeOf({ ...office, place: '北门岗亭', fault: '灭火器过期', issued: 5, due: 2 }),
  noticeOf({ ...office, place: '停车场出口', fault: '标线磨损', issued: 8, answered: 6, due: 3 }),
  noticeOf({ ...office, place: '南门', fault: '应急通道被占用', issued: 11, answered: 5, due: 8 }),
  noticeOf({ ...office, place: '监控室', fault: '交接班记录不全', issued: 16, answered: 15, due: 13, archived: true }),
  noticeOf({ ...office, place: '索道下站', fault: '警示牌缺失', issued: 21, answered: 19, due: 18, archived: true }),
  noticeOf({ ...office, place: '东线步道', fault: '夜间照明不足', issued: 27, answered: 24, due: 20, archived: true }),
  noticeOf({ ...office, place: '游客中心', fault: '安检台无人值守', issued: 33, answered: 31, due: 30, archived: true }),
  noticeOf({ ...office, place: '西门围栏', fault: '破损', issued: 40, answered: 36, due: 33, archived: true }),
  noticeOf({ ...office, place: '员工宿舍', fault: '私拉电线', issued: 47, answered: 46, due: 44, archived: true }),
  noticeOf({ ...office, place: '巡逻车', fault: '未按期保养', issued: 55, answered: 50, due: 48, archived: true })
])

export function noticeFor(user: Person, id: string): Notice {
  const notice = found(rectificationNotices, id, '该通知书不存在')
  // Comes after the lookup, because the right to a notice depends on who is named in it.
  allow([notice.issuerId, notice.managerId, ...notice.readerIds].includes(user.id))
  return notice
}

/** The first answer of whoever has to give one. */
export const answerTo = ({ replies, managerId }: Notice) => replies.find(({ userId }) => userId === managerId)

export function noticeStatusOf(notice: Notice, now: Date): RectificationTaskStatus {
  // Goes first, so a notice answered late shows as ARCHIVE and no longer as overdue once it is
  // archived.
  if (notice.archived) return 'ARCHIVE'
  const answer = answerTo(notice)
  // With an answer, the day of that answer decides, and the result no longer changes with time;
  // without one, today decides. The comparison is strict, so the end date itself isn't late.
  const isLate = dayText(answer?.date ?? now) > notice.endDate
  if (answer) return isLate ? 'OVERDUE_REPLIED' : 'REPLIED'
  return isLate ? 'OVERDUE_NOT_REPLY' : 'NOT_REPLY'
}

/** A notice may be archived, says who had to answer it. */
interface Rectification extends Application {
  noticeId: string
  reason: string
}

/**
 * The indexes below rely on the order of the notices: 1 is the one 汪秀英 has to answer, 2 the one of
 * 程建军. A notice inserted before them would tie these applications to the wrong ones.
 */
const applications = records((): Rectification[] => [
  {
    ...earlier('notice', 1, '汪秀英', 2, [['李清']]),
    noticeId: rectificationNotices[1]!.id,
    reason: '已增加两次清运，广场保持整洁'
  },
  { ...earlier('notice', 2, '程建军', 7, [['李清']]), noticeId: rectificationNotices[2]!.id, reason: '' }
])

const rectifications = approvalKind({
  model: 'notice',
  subjects: { applicant: 'NOTICE' },
  applications,
  detailsOf({ noticeId, reason }, { name, postName }) {
    // Taken from the notice when the details are asked for; the application itself adds just the
    // notice's id and the reason.
    const { issuerId, managerId, date, endDate, content } = found(rectificationNotices, noticeId)
    const manager = personOf(managerId)
    return {
      createUserName: name,
      createUserPost: postName,
      issueDeptName: personOf(issuerId).deptName,
      issueDate: minuteText(date),
      endDate,
      managerName: manager.name,
      rectificationDeptName: manager.deptName,
      approvalContent: reason,
      content
    }
  },
  endsWith: () => true,
  onGranted({ noticeId }) {
    // Archiving waits for the grant. Applying alone leaves the status of the notice as it was, and
    // it can still be answered meanwhile.
    found(rectificationNotices, noticeId).archived = true
  }
})

/** Nobody asks twice while an answer is still to come. */
export const isSubmitted = ({ id, archived }: Notice) =>
  archived || applications.some((asked) => asked.noticeId === id && statusOf(asked) === 'ASSESSING')

export function submit(notice: Notice, user: Person, approvers: readonly string[], reason: string, now: Date) {
  // isSubmitted covers archived notices as well as a running application. Once an application is
  // no longer ASSESSING and the notice still isn't archived, the manager may apply again.
  allow(notice.managerId === user.id && !isSubmitted(notice))
  // Goes to the front of the same array that approvalKind was given, so it needn't be registered
  // anywhere else.
  applications.unshift({ ...rectifications.apply(user, approvers, now), noticeId: notice.id, reason })
}

export const { myTaskList, get, findNextUsers, decide } = rectifications
