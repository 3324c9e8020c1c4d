/*
 * Keeps the notices that tell a manager what to put right, along with the phrases that users keep
 * for their replies, and answers the operations on both. Whatever is done with a notice goes
 * through noticeFor, which finds it and checks that the user is its issuer, its manager or a
 * reader. Submitting sets submitted, after which replies and a second submission are refused,
 * while forwarding still works. Submitting and forwarding also send messages through tell. Both
 * arrays are changed in place, and a reset fills them anew.
 */
import type { RectificationNotice } from '../../src/areas/messages/rectification/api'
import { allow, handlers, Refusal } from '../handlers.ts'
import { hoursAgo, inDays, minuteText } from '../moments.ts'
import { tell } from '../notices/notices.ts'
import { accounts, personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { found, newId, records } from '../records.ts'

interface Reply {
  id: string
  userId: string
  date: Date
  content: string
}

interface Notice {
  id: string
  title: string
  content: string
  issuerId: string
  managerId: string
  date: Date
  endDate: string
  replies: Reply[]
  /** Others who were sent it. */
  readerIds: string[]
  submitted: boolean
}

/** What the office has found, and who is to put it right. */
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
    replies: [{ id: newId(), userId: personNamed('周立').id, date: hoursAgo(20), content: '警戒带已拉好，安排了两人看守。' }],
    readerIds: [personNamed('周立').id],
    submitted: false
  }
])

function noticeFor(user: Person, id: string): Notice {
  const notice = found(rectificationNotices, id, '该通知书不存在')
  // Forwarding adds to readerIds, so whoever was sent a notice passes here from then on. An id
  // that was added twice does no harm, as the list is just searched.
  allow([notice.issuerId, notice.managerId, ...notice.readerIds].includes(user.id))
  return notice
}

function shown(notice: Notice, user: Person): RectificationNotice {
  const issuer = personOf(notice.issuerId)
  // canSubmit compares this object with user and not their ids, so personOf has to give the very
  // object that the call carries.
  const manager = personOf(notice.managerId)
  return {
    title: notice.title,
    issueDeptName: issuer.deptName,
    issueDate: minuteText(notice.date),
    rectificationDeptName: manager.deptName,
    managerName: manager.name,
    endDate: notice.endDate,
    content: notice.content,
    replys: notice.replies.map(({ id, userId, date, content }) => {
      const { name: createUserName, avatar } = personOf(userId)
      return { id, avatar, createUserName, createTime: minuteText(date), content }
    }),
    canReply: !notice.submitted,
    canSubmit: !notice.submitted && manager === user
  }
}

interface Phrase {
  id: string
  userId: string
  content: string
}

/** Each user's own, in their order. */
const phrases = records((): Phrase[] =>
  ['收到，马上安排整改。', '已整改完成，请复查。', '需要工程部配合，正在协调。'].map((content) => ({
    id: newId(),
    userId: accounts.manager.id,
    content
  }))
)

/**
 * Searches the user's own phrases, so the id of somebody else's is refused like an unknown one.
 * The filter copies the array but not its rows, so the result can be edited in place and found in
 * phrases with indexOf.
 */
const phraseOf = (user: Person, id: string) =>
  found(
    phrases.filter(({ userId }) => userId === user.id),
    id,
    '该常用语不存在'
  )

export const rectificationOperations = handlers({
  'api/app/inspect/rectificationNoticeApi/getNotice': ({ data, user }) => shown(noticeFor(user, data.id), user),
  'api/app/inspect/rectificationNoticeApi/getStartUserList': () => ['林静', '高云山'].map(personNamed).map(userRefOf),
  'api/app/inspect/rectificationNoticeApi/reply'({ data, user, now }) {
    const notice = noticeFor(user, data.noticeId)
    if (notice.submitted) throw new Refusal('该通知书已提交审批')
    // Trimmed for the check alone. The reply is stored as it was typed.
    if (!data.content.trim()) throw new Refusal('回复内容不能为空')
    notice.replies.push({ id: newId(), userId: user.id, date: now, content: data.content })
    return null
  },
  'api/app/inspect/rectificationNoticeApi/submitApproval'({ data, user }) {
    const notice = noticeFor(user, data.applyId)
    // Readers and the issuer get past noticeFor too, but submitting is left to the manager, and to
    // one time.
    allow(notice.managerId === user.id && !notice.submitted)
    if (!data.approver.length) throw new Refusal('请选择审批人')
    notice.submitted = true
    for (const id of data.approver) {
      const content = `${user.name}提交了整改审批：${data.approvalContent || '无'}`
      tell(personOf(id), { title: '整改审批', content, subType: 'NOTICE', applyId: notice.id })
    }
    return null
  },
  'api/app/inspect/rectificationNoticeApi/forward'({ data, user }) {
    const notice = noticeFor(user, data.noticeId)
    if (!data.userIds.length) throw new Refusal('请选择要转发的人员')
    notice.readerIds.push(...data.userIds)
    for (const reader of data.userIds.map(personOf)) {
      tell(reader, { type: 'NOTICE', title: notice.title, content: `${user.name}转发给您`, subType: '', applyId: notice.id })
    }
    return null
  },

  'api/app/base/usefulWord/list': ({ user }) =>
    phrases
      .filter(({ userId }) => userId === user.id)
      .map(({ id, content }) => ({ id, content, wordType: 'RECTIFICATION_NOTICE' })),
  'api/app/base/usefulWord/save'({ data: { id, content }, user }) {
    if (!content.trim()) throw new Refusal('请输入常用语')
    // With an id the phrase is changed where it stands, without one a new phrase goes to the end.
    if (id) phraseOf(user, id).content = content
    else phrases.push({ id: newId(), userId: user.id, content })
    return null
  },
  'api/app/base/usefulWord/sort'({ data, user }) {
    const moved = phraseOf(user, data.fromId)
    // Taken before the phrase is removed, so that it ends up where the target stood, whichever way
    // it moves. Of a, b, c, moving a onto c gives place 2 and then b, c, a; moving c onto a gives
    // place 0 and then c, a, b. Other users' phrases share the array but keep their order among
    // themselves.
    const place = phrases.indexOf(phraseOf(user, data.targetId))
    phrases.splice(phrases.indexOf(moved), 1)
    phrases.splice(place, 0, moved)
    return null
  },
  'api/app/base/usefulWord/delete'({ data, user }) {
    // phraseOf throws for an unknown id. Without that, indexOf would give -1 and splice would
    // remove the last phrase of the array.
    phrases.splice(phrases.indexOf(phraseOf(user, data.id)), 1)
    return null
  }
})
