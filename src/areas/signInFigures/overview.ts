/*
 * Describes a page that turns one reply into three cards: the number of sign-ins, bars by type and
 * a ranking of people. Department and day decide what is asked, and the day also goes into the
 * rows of the ranking. Lists absent from the reply become empty ones.
 */
import { usePage } from '@/core/page'
import { useDay, useDepartment } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { useRanked } from './ranking'

/** How often people have signed in, for what, and who most often. */
export default figures(() => {
  const { push } = usePage()
  const toRow = useRanked()
  const department = useDepartment()
  const day = useDay()
  const chosen = () => ({ deptId: department.value, day: day.value })

  return {
    title: '外出签到统计',
    choices: [department, day],
    sections: [
      section('api/app/statistics/signLogApi/signLogStaitstics', chosen, (counts) => [
        { counter: { name: '合计签到:', value: counts.signLogNum, unit: '次' } },
        {
          title: '签到类型',
          note: '查看详情',
          // Hands on the choice as it is at the tap; the day is called `date` there, but `day` in
          // the request.
          open: () => push('stats_signIn_signInClassify', { deptId: department.value, date: day.value }),
          bars: { bars: (counts.signLogTypeList ?? []).map(({ name, number }) => ({ name, value: number })), unit: '次' }
        },
        { title: '签到排行', people: (counts.signLogUserList ?? []).map((person) => toRow(person, day.value)) }
      ])
    ]
  }
})
