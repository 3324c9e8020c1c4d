/*
 * Stores work reports that one person sends to others, and answers the requests to write, list and
 * open them. A new report goes to the head of the list, and then each recipient is notified. Lists
 * and single reports use the same two tests, isFrom and isFor, to tell the sender from the
 * recipients.
 */
import { arrImage } from '../../src/core/text.ts'
import { allow, handlers } from '../handlers.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

interface Report {
  id: string
  userId: string
  /**
   * The recipients; they alone may read the report besides its sender.
   */
  userIds: string[]
  createTime: string
  content: string
  image: string
}

/**
 * Recipients are given as names parted by single spaces.
 */
const report = (from: string, to: string, hours: number, content: string, image = ''): Report => ({
  id: newId(),
  userId: personNamed(from).id,
  userIds: to.split(' ').map((name) => personNamed(name).id),
  createTime: minuteText(hoursAgo(hours)),
  content,
  image
})

/** Newest first. */
const reports = records(() => [
  report('周立', '李清', 3, '元宵灯会安保方案已排好，北门加设两道隔离，明天上午现场走一遍。', photosAt(3, 2)),
  report('王敏', '周立 李清', 20, '北门早班客流约2300人次，秩序正常；12号闸机偶尔卡顿，已报修。'),
  report('李清', '沈致远 高云山', 26, '本周安保部到岗率98%，处理游客求助14起，无安全事故。'),
  report('谢琳', '李清', 50, '监控室更换硬盘2块，录像保存恢复到90天。', photosAt(8, 1)),
  report('王敏', '周立', 70, '西线步道护栏松动处已拉警戒带，等维保处理。', photosAt(1, 3))
])

const rowOf = ({ id, userId, createTime, content }: Report) => {
  const { name } = personOf(userId)
  // There is no stored title: it is made of the sender's name and the month and day, characters 5
  // to 9 of createTime, such as 03-14.
  return { id, title: `${name}的工作汇报 ${createTime.slice(5, 10)}`, content, createUserName: name }
}

/**
 * Takes the person first and returns a test for reports, so it serves both filter and a check of
 * one report.
 */
const isFrom =
  ({ id }: Person) =>
  (report: Report) =>
    report.userId === id
const isFor =
  ({ id }: Person) =>
  (report: Report) =>
    report.userIds.includes(id)

export const reportOperations = handlers({
  'api/app/work/workReportApi/save'({ data, user, now }) {
    // Without recipients nobody but the sender could open it.
    allow(data.userIds.length > 0, '请选择汇报人')
    // Id, sender and time follow the spread, so they replace fields of the same name in the data.
    const made = { ...data, id: newId(), userId: user.id, createTime: minuteText(now) }
    reports.unshift(made)
    for (const id of data.userIds) {
      tell(personOf(id), { title: '工作汇报', content: `${user.name}向您提交了工作汇报`, subType: 'REPORT', applyId: made.id })
    }
    return null
  },
  'api/app/work/workReportApi/list': ({ data, user }) =>
    pageOf(reports.filter(data.type === 'TOMY' ? isFor(user) : isFrom(user)).map(rowOf), data),
  'api/app/work/workReportApi/get'({ data, user }) {
    const report = found(reports, data.id, '汇报不存在')
    allow(isFrom(user)(report) || isFor(user)(report))
    const { createTime, image, userIds } = report
    const users = userIds.map((id) => userRefOf(personOf(id)))
    // Extends the list's row with what only the opened report shows.
    return { ...rowOf(report), createUserAvatar: personOf(report.userId).avatar, createTime, imageList: arrImage(image), users }
  }
})
