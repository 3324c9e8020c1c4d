/*
 * Lists the people of a department with the days of a month on which they did and didn't clock in.
 * The question is a function of the two choices, so it carries whatever is chosen when it is
 * called. Counts that are undefined read as 0.
 */
import { usePage } from '@/core/page'
import { useDepartment, useMonth } from '@/shared/figures/choices'
import { figures, wholeList } from '@/shared/figures/figures'

/** On how many days of a month each of a department has clocked in. */
export default figures(() => {
  const { openPage } = usePage()
  const department = useDepartment()
  const month = useMonth()

  return {
    title: '员工明细',
    choices: [department, month],
    lists: [
      wholeList(
        '员工',
        'api/app/statistics/clockInApi/clockUserDetailList',
        () => ({ deptId: department.value, dateTime: month.value }),
        ({ userId, userName, avatar, yesClockDays = 0, noClockDays = 0 }) => ({
          name: userName,
          avatar,
          detail: `打卡${yesClockDays}天`,
          end: `未打卡${noClockDays}天`,
          // Passes the chosen month on as the date, so the page opened stays in the month of the
          // list.
          open: () => openPage('/pages/index/workList/stats/clockIn/details/details', { id: userId, date: month.value })
        })
      )
    ]
  }
})
