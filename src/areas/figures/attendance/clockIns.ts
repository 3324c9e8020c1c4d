/*
 * Shows how clocking in stands for a department on a day, first as counts and then plan by plan.
 * Both sections ask the same question, made from the shared choices of department and day. The
 * three irregular counts lead to the people behind them, and a plan leads to its own page, each
 * taking the question along.
 */
import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'
import type { Irregularity } from './api'

/** Who has clocked in today, shift by shift. */
export default figures(() => {
  const { openPage } = usePage()
  const { choices, question } = useDeptDay()
  // Called with a type while the figures are built, it returns the function that runs on a press.
  // The question is read only then, so the page opens for the department and day chosen at that
  // moment.
  const openPeople = (type: Irregularity) => () =>
    openPage('/pages/index/workList/stats/clockIn/improperDetails/improperDetails', { type, ...question() })

  // A class named A with the times 08:00-16:00 and the proportion 3/5 becomes the fact
  // "A：08:00-16:00" beside 3/5. The defaults keep the word undefined out of that text, and a plan
  // without a list just has no facts.
  return {
    title: '打卡统计',
    choices,
    sections: [
      section('打卡情况', 'api/app/statistics/clockInApi/clockInHomePage', question, (counts) => [
        {
          figures: [
            persons('排班人数', counts.schedulingNum),
            persons('上班人数', counts.workNum),
            persons('未打卡', counts.noClockNum, { state: 'amiss' })
          ]
        },
        {
          figures: [
            persons('待打卡人数', counts.absenteeismNum, { state: 'waiting', open: openPeople('ABSENTEEISM') }),
            persons('迟到人数', counts.belateNum, { state: 'amiss', open: openPeople('BELATE') }),
            persons('早退人数', counts.earlyoutNum, { state: 'amiss', open: openPeople('EARLYOUT') })
          ]
        }
      ]),
      section('行政班次', 'api/app/statistics/clockInApi/clockInScheduling', question, (plans) =>
        plans.map(({ planId, planName, list = [] }) => ({
          title: planName,
          // The planId tells the page which plan was pressed, since the question holds nothing but
          // the choices.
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
