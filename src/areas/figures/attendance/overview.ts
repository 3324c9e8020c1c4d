import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { staffParts } from './peopleLists'

/** Who is at work in a department, who isn't, and why. */
export default figures(() => {
  const { push } = usePage()
  const { choices, question } = useDeptDay()
  /** Pages have another name for the day. */
  const query = () => {
    const { deptId, day: date } = question()
    return { deptId, date }
  }
  const openPunctuality = (index: number) => () => push('stats_attendance_detailed', { index, ...query() })

  return {
    title: '考勤统计',
    choices,
    sections: [
      { title: '当月汇总', note: '导出报表', open: () => push('stats_attendance_reportForm', query()) },
      section('api/app/statistics/workStatisticsApi/homePageData', question, (home) => [
        {
          title: '员工合计',
          open: () => push('stats_attendance_roster', query()),
          ring: {
            parts: staffParts(home),
            total: home.userNum,
            unit: '人'
          }
        },
        {
          title: '考勤情况',
          open: () => push('stats_attendance_station', query()),
          figures: [
            { name: '排班', value: home.schedulingUserNum },
            { name: '上班', value: home.clockInUserNum },
            { name: '未打卡', value: home.waitClockInUserNum, state: 'amiss' },
            { name: '无班打卡', value: home.noSchedulingUserNum },
            { name: '请假', value: home.leaveUserNum },
            { name: '调班', value: home.changeUserNum }
          ]
        },
        {
          figures: [
            { name: '正常打卡', value: home.normalNum, open: openPunctuality(0) },
            { name: '迟到人数', value: home.belateNum, state: 'amiss', open: openPunctuality(1) },
            { name: '早退人数', value: home.earlyoutNum, state: 'amiss', open: openPunctuality(2) }
          ]
        },
        {
          open: () => push('stats_attendance_post', query()),
          figures: [
            { name: '岗位数量', value: home.scenicPostNum },
            { name: '岗位人数', value: home.postUserNum },
            { name: '到岗人数', value: home.arrivedPostNum }
          ]
        }
      ]),
      section('api/app/statistics/workStatisticsApi/leaveTypeProportion', question, (leave) => [
        {
          title: '请假事由占比',
          open: () => push('stats_attendance_station', { leave: 'LEAVE', ...query() }),
          ring: { parts: leave.lableValue, total: leave.totalNum, caption: '总计(人)', unit: '人', filledOnly: true }
        }
      ])
    ]
  }
})
