/*
 * Writes attendance logs as CSV files and keeps a list of the exports made. A request for an
 * export checks the user's right and the order of the days, stores the finished text as a file and
 * puts its entry at the front of the list. The other request pages through that same list, which
 * is shared by all who may see attendance.
 */
import { getDayList } from '../../src/core/dates.ts'
import { storeText } from '../files.ts'
import { handlers, Refusal } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { departments } from '../people/people.ts'
import { found, pageOf, records } from '../records.ts'
import { allowAttendance, staffOf, workDayOf } from './workDays.ts'

interface Range {
  startDay: string
  endDay: string
  deptId: string
}

/** A line for each person and day. The mark at the beginning tells spreadsheets that the text is Unicode. */
function writeLog({ startDay, endDay, deptId }: Range): string {
  const lines = getDayList(startDay, endDay).flatMap((day) =>
    staffOf(deptId).map((person) => {
      // A person can have several shifts and punches in a day. They are joined by spaces because
      // commas separate the cells.
      const { shifts, punches } = workDayOf(person, day)
      return [
        day,
        person.name,
        person.postName,
        shifts.map(({ shift }) => shift.name).join(' '),
        punches.map(({ time }) => time).join(' ')
      ]
    })
  )
  return `\uFEFF${[['日期', '姓名', '岗位', '班次', '打卡时间'], ...lines].map((cells) => cells.join()).join('\r\n')}`
}

function exportOf(range: Range) {
  const { startDay: startTime, endDay: endTime, deptId } = range
  const { deptName } = found(departments, deptId, '请选择部门')
  return {
    startTime,
    endTime,
    deptName,
    url: storeText(`${deptName}考勤明细 ${startTime}~${endTime}.csv`, 'text/csv', writeLog(range))
  }
}

/** Newest first. */
const exports = records(() => [exportOf({ startDay: inDays(-9), endDay: inDays(-3), deptId: '102' })])

export const exportOperations = handlers({
  'api/app/work/workAttendanceLog/exportExcel'({ data, user }) {
    allowAttendance(user)
    // Equal days pass, so a single day can be exported.
    if (data.startDay > data.endDay) throw new Refusal('开始时间不得大于结束时间！')
    // The entry is built before it is added, so an export that throws leaves the list as it was.
    exports.unshift(exportOf(data))
    return null
  },
  'api/app/work/workAttendanceLog/logList'({ data, user }) {
    allowAttendance(user)
    return pageOf(exports, data)
  }
})
