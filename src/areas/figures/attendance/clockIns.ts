import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import type { Irregularity } from './api'

/** Who has clocked in today, shift by shift. */
export default figures(() => {
  const { push, openPage } = usePage()
  const { choices, question } = useDeptDay()
  const openPeople = (type: Irregularity) => () => push('stats_clockIn_improperDetails', { type, ...question() })

  return {
    title: '打卡统计',
    choices,
    sections: [
      section('api/app/statistics/clockInApi/clockInHomePage', question, (counts) => [
        {
          figures: [
            { name: '排班人数', value: counts.schedulingNum },
            { name: '上班人数', value: counts.workNum },
            { name: '未打卡', value: counts.noClockNum, state: 'amiss' }
          ]
        },
        {
          figures: [
            { name: '待打卡人数', value: counts.absenteeismNum, state: 'waiting', open: openPeople('ABSENTEEISM') },
            { name: '迟到人数', value: counts.belateNum, state: 'amiss', open: openPeople('BELATE') },
            { name: '早退人数', value: counts.earlyoutNum, state: 'amiss', open: openPeople('EARLYOUT') }
          ]
        }
      ]),
      section('api/app/statistics/clockInApi/clockInScheduling', question, (plans) =>
        plans.map(({ planId, planName, list = [] }) => ({
          title: planName,
          open: () =>
            openPage('/pages/index/workList/stats/clockIn/scheduling/scheduling', { planId, ...question(), type: 'clockIn' }),
          facts: list.map(({ className = '', classDate = '', classProportion }) => [
            `${className}：${classDate}`,
            classProportion
          ])
        }))
      )
    ]
  }
})
