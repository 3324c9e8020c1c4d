/*
 * Builds the reception page from three sections: today's entries, checked tickets by spot, and
 * entries by time of day. The first asks without parameters, while the other two each follow a
 * period of their own. Both sets of curves take their names from one list of spots.
 */
import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { usePeriod } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'

/**
 * The order must match avlList, bmrList and cwhList, which get their names by index: index 1 pairs
 * bmrList with Brenmoor. The names are also searched for in the series of realDayTimeNode, so they
 * must occur there as written.
 */
const spots = ['Ashvale', 'Brenmoor', 'Corwith']

/** How many visitors enter the three scenic spots, and when. */
export default figures(() => {
  const { openPage } = usePage()
  const [days, hours] = [usePeriod(), usePeriod()]
  // Shared by the ticket section and the 详情 button, so the details page opens with the period
  // chosen for that section.
  const checked = () => ({ time: days.time, type: days.type })

  // In the time-of-day curves a spot takes the last series whose name contains its own: of
  // 'Corwith 1' and 'Corwith 2', the second. A spot without a match keeps its curve's name but has
  // undefined data.
  return {
    title: '景区接待数据分析',
    action: { text: '详情', press: () => openPage('/pages/index/workList/BI/scenic/details', { params: checked() }) },
    dated: true,
    sections: [
      section(
        '实时入园',
        'api/app/statistics/bi/scenicReceptionApi/dayCheckInStatistics',
        () => ({}),
        (today) => [
          {
            headline: {
              value: today.totalCount,
              unit: '人',
              change: changeSince('day', today.percent, today.compared === 'down')
            },
            figures: [persons('Brenmoor', today.brenmoor), persons('Ashvale', today.ashvale), persons('Corwith', today.corwith)]
          }
        ]
      ),
      section(
        '景点检票入园分析',
        'api/app/statistics/bi/scenicReceptionApi/getCheckEcharts',
        checked,
        ({ timeList, avlList, bmrList, cwhList }) => [
          {
            curves: {
              steps: timeList,
              series: [avlList, bmrList, cwhList].map((data, spot) => ({ name: spots[spot], data })),
              unit: '人'
            }
          }
        ],
        { period: days }
      ),
      section(
        '时段入园人数分析',
        'api/app/statistics/bi/scenicReceptionApi/realDayTimeNode',
        () => ({ time: hours.time, type: hours.type }),
        ({ countDate, data = [] }) => [
          {
            curves: {
              steps: countDate,
              series: spots.map((name) => ({
                name,
                data: data.findLast((series) => series.name?.includes(name))?.data
              })),
              unit: '人'
            }
          }
        ],
        { period: hours }
      )
    ]
  }
})
