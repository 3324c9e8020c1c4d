/*
 * Shows the clock-in counts of a department's day above three lists of people: arrivals,
 * departures and those without a record. The counts and the lists share one question built from
 * the two choices. The first two lists use the same request and differ in its type, IN or OUT, and
 * all three turn people into rows in the same way.
 */
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { useDay, useDepartment } from '@/shared/figures/choices'
import { figures, section, wholeList } from '@/shared/figures/figures'
import type { RankedPerson } from './api'

/** Who clocked in first, who went home first, and who did neither. */
export default figures(() => {
  const { openPage } = usePage()
  const department = useDepartment()
  const day = useDay()
  const chosen = () => ({ deptId: department.value, dateTime: day.value })

  // Serves replies that differ in shape: the name is under userName or name, and an empty or
  // missing showTime gives way to the post, so a person without a time still has something at the
  // end of the row.
  const toRow = ({ id, sort, avatar, userName, name, isMy, showTime, postName }: Received<RankedPerson>) => ({
    rank: sort,
    avatar,
    name: `${userName ?? name ?? ''}${isMy ? '自己' : ''}`,
    end: showTime || postName,
    // The details go by month, so a day such as 2024-05-17 is cut to 2024-05.
    open: () => openPage('/pages/index/workList/stats/clockIn/details/details', { id, date: day.value.slice(0, 7) })
  })

  return {
    title: '打卡明细',
    choices: [department, day],
    sections: [
      section('', 'api/app/statistics/clockInApi/clockInUsreDetail', chosen, (counts) => [
        {
          figures: [
            { name: '已打卡', value: counts.yesClockNum, unit: '人' },
            { name: '未打卡', value: counts.noClockNum, unit: '人' },
            { name: '上班打卡', value: counts.inClockNum, unit: '人' },
            { name: '下班打卡', value: counts.outClockNum, unit: '人' }
          ]
        }
      ])
    ],
    lists: [
      wholeList('上班打卡', 'api/app/statistics/clockInApi/clockInLogAllList', () => ({ ...chosen(), type: 'IN' }), toRow),
      wholeList('下班打卡', 'api/app/statistics/clockInApi/clockInLogAllList', () => ({ ...chosen(), type: 'OUT' }), toRow),
      wholeList('未打卡', 'api/app/statistics/clockInApi/noClockUsersList', chosen, toRow)
    ]
  }
})
