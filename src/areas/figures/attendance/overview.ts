/*
 * Sums up a department's attendance on a day and leads from its figures to the pages with the
 * people behind them. One reply fills the whole block of staff, attendance, punctuality and posts,
 * and a second one the ring of leave types. Both follow the shared choices of department and day.
 * The links are functions that read the choices when pressed, so they pass on what is chosen then.
 */
import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'
import { staffParts } from './peopleLists'

/** Who is at work in a department, who isn't, and why. */
export default figures(() => {
  const { openPage } = usePage()
  const { choices, question } = useDeptDay()
  /** Pages have another name for the day. */
  const query = () => {
    // The request says day where the pages say date; without this renaming a page would find no
    // date in its query.
    const { deptId, day: date } = question()
    return { deptId, date }
  }
  // The page opened is told a position and not a type: 0 for normal, 1 for late, 2 for early.
  // Changing the order there means changing these numbers too.
  const openPunctuality = (index: number) => () =>
    openPage('/pages/index/workList/stats/attendance/detailed', { index, ...query() })
  // The three figures about posts share this one target.
  const openPosts = () => openPage('/pages/index/workList/stats/attendance/post', query())

  return {
    title: '考勤统计',
    choices,
    sections: [
      {
        title: '当月汇总',
        note: '导出报表',
        // This section makes no request; it is a heading with a link to the monthly report.
        open: () => openPage('/pages/index/workList/stats/attendance/reportForm', query())
      },
      section('员工合计', 'api/app/statistics/workStatisticsApi/homePageData', question, (home) => [
        {
          // The total is the reply's own userNum and isn't added up from the two parts of the
          // ring.
          open: () => openPage('/pages/index/workList/stats/attendance/roster', query()),
          ring: { parts: staffParts(home), total: home.userNum, caption: '总计(人)', unit: '人' }
        },
        {
          title: '考勤情况',
          // Without an index or a leave mark in the query, a page made by peopleLists starts on
          // its first tab.
          open: () => openPage('/pages/index/workList/stats/attendance/station', query()),
          figures: [
            persons('排班', home.schedulingUserNum),
            persons('上班', home.clockInUserNum),
            persons('未打卡', home.waitClockInUserNum, { state: 'amiss' }),
            persons('无班打卡', home.noSchedulingUserNum),
            persons('请假', home.leaveUserNum),
            persons('调班', home.changeUserNum)
          ]
        },
        {
          figures: [
            persons('正常打卡', home.normalNum, { open: openPunctuality(0) }),
            persons('迟到人数', home.belateNum, { state: 'amiss', open: openPunctuality(1) }),
            persons('早退人数', home.earlyoutNum, { state: 'amiss', open: openPunctuality(2) })
          ]
        },
        {
          figures: [
            { name: '岗位数量', value: home.scenicPostNum, unit: '个', open: openPosts },
            persons('岗位人数', home.postUserNum, { open: openPosts }),
            persons('到岗人数', home.arrivedPostNum, { open: openPosts })
          ]
        }
      ]),
      section('请假事由占比', 'api/app/statistics/workStatisticsApi/leaveTypeProportion', question, (leave) => [
        {
          // The same page as for attendance as a whole, but the leave mark makes peopleLists open
          // the tab of those on leave.
          open: () => openPage('/pages/index/workList/stats/attendance/station', { leave: 'LEAVE', ...query() }),
          ring: { parts: leave.lableValue, total: leave.totalNum, caption: '总计(人)', unit: '人', filledOnly: true }
        }
      ])
    ]
  }
})
