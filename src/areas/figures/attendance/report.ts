/*
 * Counts the people of a department by kind over a week or a month, as bars that lead to the
 * people behind them. The chosen department and period pass through reportPeriod, which
 * reportedPeople uses too, so both pages ask about a period in the same form.
 */
import { getDate } from '@/core/dates'
import { usePage } from '@/core/page'
import { rangeOf } from '@/core/periods'
import { useDepartment, usePeriod, type Period } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import type { ReportPeriod } from './api'

/** What the back end is asked about: a month by its name, a week by its days. */
export const reportPeriod = (deptId: string, { type, time, startTime, endTime }: Period): ReportPeriod =>
  type === 'month' ? { deptId, searchType: 'MONTH', month: time } : { deptId, searchType: 'WEEK', startTime, endTime }

/** How many people of a department were there, late or missing in a week or a month. */
export default figures(() => {
  const { openPage } = usePage()
  const department = useDepartment()
  const period = usePeriod(['week', 'month'], 'month')

  // Hands over the month and the week whichever is shown, since the next page can switch between
  // them. The month is cut from a day: 2024-05-17 gives 2024-05.
  function openPeople(id: string) {
    openPage('/pages/index/workList/stats/attendance/reportFormDetail', {
      showType: period.type,
      date: period.dayOf('month').slice(0, 7),
      deptId: department.value,
      id,
      ...rangeOf('week', period.dayOf('week'))
    })
  }

  function openExport() {
    const { startTime: st, endTime } = period
    // Only a month with isLast set ends at getDate(); a week keeps its own endTime even then.
    const et = period.type === 'month' && period.isLast ? getDate() : endTime
    openPage('/pages/index/workList/stats/attendance/exportForm', { deptId: department.value, st, et })
  }

  return {
    title: '考勤明细',
    choices: [department],
    period,
    sections: [
      section(
        '',
        'api/app/statistics/workStatisticsApi/monthStatistics',
        () => reportPeriod(department.value, period),
        (kinds) => [
          {
            bars: {
              bars: kinds.map(({ id, name, number }) => ({ name, value: number, open: () => openPeople(id) })),
              unit: '人'
            }
          }
        ]
      )
    ],
    button: { text: '生成报表', press: openExport }
  }
})
