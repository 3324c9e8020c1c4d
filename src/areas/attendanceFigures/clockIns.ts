/*
 * Describes a page of figures on clocking in for a chosen department and day. Each section pairs a
 * request with the parameters from `chosen` and a function that turns the answer into groups of
 * figures or facts. The figures for irregularities open the people behind them, and each plan
 * opens a page of its own. A plan that comes without a list keeps its title and its link and shows
 * no facts.
 */
import { usePage } from '@/core/page'
import { useDay, useDepartment } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import type { Irregularity } from './api'

/** Who has clocked in today, shift by shift. */
export default figures(() => {
  const { push, openPage } = usePage()
  const department = useDepartment()
  const day = useDay()
  // A function rather than an object, so that both choices are read at each call. An object would
  // keep the values from the first setup.
  const chosen = () => ({ deptId: department.value, day: day.value })
  // Only makes the handler: `openPeople('BELATE')` pushes nothing until it is called, and it reads
  // the department and day at that moment.
  const openPeople = (type: Irregularity) => () => push('stats_clockIn_improperDetails', { type, ...chosen() })

  return {
    title: '打卡统计',
    choices: [department, day],
    sections: [
      section('api/app/statistics/clockInApi/clockInHomePage', chosen, (counts) => [
        {
          figures: [
            { name: '排班人数', value: counts.schedulingNum },
            { name: '上班人数', value: counts.workNum },
            { name: '未打卡', value: counts.noClockNum }
          ]
        },
        {
          figures: [
            { name: '待打卡人数', value: counts.absenteeismNum, colour: 'orange', open: openPeople('ABSENTEEISM') },
            { name: '迟到人数', value: counts.belateNum, colour: 'red', open: openPeople('BELATE') },
            { name: '早退人数', value: counts.earlyoutNum, colour: 'orange', open: openPeople('EARLYOUT') }
          ]
        }
      ]),
      section('api/app/statistics/clockInApi/clockInScheduling', chosen, (plans) =>
        plans.map(({ planId, planName, list = [] }) => ({
          title: planName,
          open: () =>
            openPage('/pages/index/workList/stats/clockIn/scheduling/scheduling', { planId, ...chosen(), type: 'clockIn' }),
          facts: list.map(({ className = '', classDate = '', classProportion }) => [
            `${className}：${classDate}`,
            classProportion
          ])
        }))
      )
    ]
  }
})
