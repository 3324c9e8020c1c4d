/*
 * Lists the people behind one bar of the report, with their days of each sort. The query gives
 * only the first department and period; afterwards the request follows the choices made here,
 * while the kind stays the query's id. Counts of days that are missing read as 0.
 */
import { usePageQuery } from '@/core/navigation'
import { useDepartment, usePeriod } from '@/shared/figures/choices'
import { figures, wholeList } from '@/shared/figures/figures'
import { reportPeriod } from './report'

/** The people of one kind in a report, with their days. */
export default figures(() => {
  const query = usePageQuery<'pages/index/workList/stats/attendance/reportFormDetail'>()
  const department = useDepartment(query.deptId)
  // Any showType but 'week', a missing one too, begins with the month. Both beginnings are given,
  // so switching the type finds its own.
  const period = usePeriod(['week', 'month'], query.showType === 'week' ? 'week' : 'month', {
    week: query.startTime,
    month: query.date
  })

  return {
    title: '考勤明细',
    choices: [department],
    period,
    lists: [
      wholeList(
        '人员明细',
        'api/app/statistics/workStatisticsApi/monthUserStatistics',
        () => ({ ...reportPeriod(department.value, period), type: query.id ?? '' }),
        ({ clockinDay = 0, restDay = 0, belateDay = 0, earlyoutDay = 0, noClockinDay = 0, ...person }) => ({
          name: person.name,
          avatar: person.avatar,
          detail: person.deptName,
          end: person.postName,
          lines: [
            `出勤：${clockinDay}天`,
            `休息：${restDay}天`,
            `迟到：${belateDay}天`,
            `早退：${earlyoutDay}天`,
            `缺卡：${noClockinDay}天`
          ]
        })
      )
    ]
  }
})
