/*
 * Turns one answer into three cards: the total, bars by type and the ranked people. Missing lists
 * become empty ones, so the cards still appear.
 */
import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { useRanked } from './ranking'

/** How often people have signed in, for what, and who most often. */
export default figures(() => {
  const { openPage } = usePage()
  const toRow = useRanked()
  const { choices, question } = useDeptDay()

  return {
    title: '外出签到统计',
    choices,
    sections: [
      section('', 'api/app/statistics/signLogApi/signLogStaitstics', question, (counts) => [
        { counter: { name: '合计签到:', value: counts.signLogNum, unit: '次' } },
        {
          title: '签到类型',
          note: '查看详情',
          // Reads the question when the card is opened, so the next page gets the department and
          // day chosen at that moment. Its query calls the day `date`.
          open: () =>
            openPage('/pages/index/workList/stats/signIn/signInClassify/signInClassify', {
              deptId: question().deptId,
              date: question().day
            }),
          bars: { bars: (counts.signLogTypeList ?? []).map(({ name, number }) => ({ name, value: number })), unit: '次' }
        },
        { title: '签到排行', people: (counts.signLogUserList ?? []).map((person) => toRow(person, question().day)) }
      ])
    ]
  }
})
