/*
 * Lets users list, read, write and delete their own feedback. The records hold everybody's reports
 * together, so whatever reads or deletes first narrows them to the user's: by a filter for the
 * list, by ownReport for a single report.
 */
import type { FeedbackRecord } from '../../src/areas/home/personalCentre/api'
import { allow, handlers, Refusal } from '../handlers.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { people, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

const types = ['功能异常', '使用建议', '数据错误', '其他'].map((name, index) => ({ id: String(index + 1), name }))

interface Report extends FeedbackRecord {
  userId: string
}

/** Newest first. */
const reports = records(() =>
  people.map(({ id: userId, deptName }): Report => {
    return {
      id: newId(),
      userId,
      title: '巡查地图加载缓慢',
      content: `${deptName}巡查时，山里信号弱，地图要等十几秒才出来。希望能提前下载好景区范围内的地图，进山以后也能直接看到自己的位置。`,
      createTime: minuteText(hoursAgo(70)),
      image: photosAt(800, 2)
    }
  })
)

function ownReport(user: Person, id: string): Report {
  const report = found(reports, id)
  allow(report.userId === user.id)
  return report
}

export const feedbackOperations = handlers({
  'api/app/user/myCenterApi/feedbackList': ({ data, user }) =>
    pageOf(
      reports.filter(({ userId }) => userId === user.id),
      data
    ),
  'api/app/user/myCenterApi/getFeedback': ({ data, user }) => ownReport(user, data.id),
  'api/app/user/myCenterApi/feedbackDelete'({ data, user }) {
    // ownReport must give the very object in the list: for a copy indexOf would be -1, and splice
    // would take out the last report.
    reports.splice(reports.indexOf(ownReport(user, data)), 1)
    return null
  },
  'api/app/user/myCenterApi/feedbackType': () => types,
  'api/app/user/myCenterApi/save'({ data: { title, content, image, typeId }, user, now }) {
    // Blanks alone don't count as text, but what is kept is the text as typed.
    if (!title.trim() || !content.trim()) throw new Refusal('请填写标题和内容')
    // Called for its check alone: the type isn't stored with the report.
    found(types, typeId, '请选择问题类型')
    reports.unshift({ id: newId(), userId: user.id, title, content, image, createTime: minuteText(now) })
    return null
  }
})
