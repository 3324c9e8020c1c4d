/*
 * Serves rectification notices: listing, reading, answering, forwarding, and applying to have them
 * archived. Handlers for a single notice get it through noticeFor, which lets in its issuer, its
 * manager and its readers; those that read it build their result on shown. The status isn't stored
 * but worked out per request from the notice and the current time. The approval part is passed on
 * to functions of rectificationNotices.ts, which also holds the data.
 */
import type { TaskState, RectificationTaskStatus } from '../../src/areas/checks/rectification/api'
import { readDate } from '../../src/core/dates.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { inDays, minuteText, momentText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { newId, pageOf } from '../records.ts'
import {
  answerTo,
  decide,
  findNextUsers,
  get,
  isSubmitted,
  myTaskList,
  noticeFor,
  noticeStatusOf,
  rectificationNotices,
  submit,
  type Notice
} from './rectificationNotices.ts'

const states: Record<RectificationTaskStatus, TaskState> = {
  NOT_REPLY: '待回复',
  OVERDUE_NOT_REPLY: '超期未回复',
  REPLIED: '已回复',
  OVERDUE_REPLIED: '超期已回复',
  ARCHIVE: '已存档'
}

/** What a filter of the list takes in. */
const matches: Record<string, TaskState[] | undefined> = {
  待回复: ['待回复', '超期未回复'],
  已回复: ['已回复', '超期已回复'],
  已存档: ['已存档']
}

/** What everybody is shown of a notice. */
const shown = ({ id, title, content, issuerId, managerId, date, endDate }: Notice) => ({
  id,
  title,
  content,
  managerId,
  endDate,
  issueDeptName: personOf(issuerId).deptName,
  issueDate: minuteText(date),
  rectificationDeptName: personOf(managerId).deptName,
  managerName: personOf(managerId).name
})

/**
 * Text alone or photos alone are enough, so a caller that passes no image needs text. Both checks
 * come before the push, and a refused answer leaves the notice as it was. Who may answer is for
 * the caller to check.
 */
function answer(notice: Notice, user: Person, date: Date, content: string, image = '') {
  if (notice.archived) throw new Refusal('该通知书已归档')
  if (!content.trim() && !image) throw new Refusal('回复内容不能为空')
  notice.replies.push({ id: newId(), userId: user.id, date, content, image })
}

export const rectificationOperations = handlers({
  'api/app/inspect/inspectRectificationNoticeApi/list'({ data, user, now }) {
    const { replyStatus = '', keyWord = '', startTime = '', endTime } = data
    // Status and issue day come from the map, so the text and day filter has to follow it. The
    // deadline is in whole days from today, 2 for the day after tomorrow and -3 for three days
    // ago; rounding absorbs an hour gained or lost to a clock change.
    const rows = rectificationNotices
      .filter(({ issuerId, managerId, readerIds }) => [issuerId, managerId, ...readerIds].includes(user.id))
      .map((notice) => ({
        ...shown(notice),
        status: states[noticeStatusOf(notice, now)],
        deadLine: Math.round((readDate(notice.endDate).getTime() - readDate(inDays(0)).getTime()) / 86_400_000)
      }))
      .filter(({ title, status, issueDate }) => {
        const day = issueDate.slice(0, 10)
        // A wanted status that matches has no entry for takes in no row, since undefined counts as
        // false.
        const isWanted = !replyStatus || matches[replyStatus]?.includes(status)
        // Days compare as text: an empty start sorts before them and '9999' after. The || also
        // covers an end sent as an empty string, which a default value wouldn't.
        return title.includes(keyWord) && isWanted && startTime <= day && day <= (endTime || '9999')
      })
    return pageOf(rows, data).content
  },
  'api/app/inspect/inspectRectificationNoticeApi/getNotice'({ data, user, now }) {
    const notice = noticeFor(user, data.id)
    // Answers from readers are passed over, so they don't set the reply time.
    const first = answerTo(notice)
    return {
      ...shown(notice),
      noticeStatus: noticeStatusOf(notice, now),
      replyTime: first ? minuteText(first.date) : '',
      firstReplyDate: first ? minuteText(first.date).slice(0, 10) : '',
      replys: notice.replies.map(({ userId, date, content, image }) => {
        const { name: replyUserName, avatar } = personOf(userId)
        // Splitting an empty string would give one empty address instead of none.
        const images = image ? image.split(',') : []
        return { replyUserName, avatar, createTime: momentText(date), content, image, images }
      })
    }
  },
  'api/app/inspect/inspectRectificationNoticeApi/reply'({ data, user, now }) {
    const notice = noticeFor(user, data.noticeId)
    // Just the manager may answer here; the other reply handler takes whoever noticeFor lets in.
    allow(notice.managerId === user.id)
    answer(notice, user, now, data.content, data.image)
    return null
  },

  'api/app/inspect/rectificationNoticeApi/getNotice'({ data, user }) {
    const notice = noticeFor(user, data.id)
    return {
      ...shown(notice),
      replys: notice.replies.map(({ id, userId, date, content }) => {
        const { name: createUserName, avatar } = personOf(userId)
        return { id, avatar, createUserName, createTime: minuteText(date), content }
      }),
      canReply: !notice.archived,
      canSubmit: !isSubmitted(notice) && notice.managerId === user.id
    }
  },
  'api/app/inspect/rectificationNoticeApi/getStartUserList': () => ['林静', '高云山'].map(personNamed).map(userRefOf),
  'api/app/inspect/rectificationNoticeApi/reply'({ data, user, now }) {
    answer(noticeFor(user, data.noticeId), user, now, data.content)
    return null
  },
  'api/app/inspect/rectificationNoticeApi/submitApproval'({ data, user, now }) {
    // No check for the manager is needed here, because submit makes it, together with the one for
    // a running application.
    submit(noticeFor(user, data.applyId), user, data.approver, data.approvalContent, now)
    return null
  },
  'api/app/inspect/rectificationNoticeApi/forward'({ data, user }) {
    const notice = noticeFor(user, data.noticeId)
    if (!data.userIds.length) throw new Refusal('请选择要转发的人员')
    // Being in readerIds is what opens the notice to them, in noticeFor and in the list. Someone
    // forwarded to twice is in it twice, which makes no difference to those includes checks.
    notice.readerIds.push(...data.userIds)
    for (const reader of data.userIds.map(personOf)) {
      tell(reader, { type: 'NOTICE', title: notice.title, content: `${user.name}转发给您`, subType: '', applyId: notice.id })
    }
    return null
  },

  'api/app/approval/rectificationNoticeApi/myTaskList': myTaskList,
  'api/app/approval/rectificationNoticeApi/get': get,
  'api/app/approval/rectificationNoticeApi/findNextUsers': findNextUsers,
  'api/app/approval/rectificationNoticeApi/workOrderApproval': decide
})
