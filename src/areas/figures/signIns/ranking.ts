/*
 * Shows a ranking by department and period, and provides the row maker that the sign-in overview
 * uses too. The rows keep the rank they are sent with; nothing is sorted here.
 */
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import { useDepartment, useOption } from '@/shared/figures/choices'
import { figures, wholeList } from '@/shared/figures/figures'
import type { RankedSigner, RankingPeriod } from './api'

/** Somebody's place among those who sign in, which leads to their month. */
export function useRanked() {
  const { openPage } = usePage()
  // Without a number the row reads `0次`. The date is optional because a ranking over a period has
  // no single day to pass on.
  return ({ id, sort, avatar, name = '', number = 0, isMy }: Received<RankedSigner>, date?: string) => ({
    id,
    rank: sort,
    avatar,
    name: isMy ? `${name}(自己)` : name,
    end: `${number}次`,
    open: () => openPage('/pages/index/workList/stats/signIn/details/details', { id, date })
  })
}

const periods: { id: RankingPeriod; name: string }[] = [
  { id: 'TODAY', name: '今日' },
  { id: 'WEEK', name: '本周' },
  { id: 'MONTH', name: '本月' },
  { id: 'YEAR', name: '本年' }
]

/** Who has signed in most often since some time. */
export default figures(() => {
  // Called below with the person alone, so no further argument can be taken for the date.
  const toRow = useRanked()
  const department = useDepartment()
  const period = useOption(periods)

  return {
    title: '签到明细',
    choices: [department, period],
    lists: [
      wholeList(
        '签到排行',
        'api/app/statistics/signLogApi/signLogAllByUsers',
        () => ({ deptId: department.value, type: period.value }),
        (person) => toRow(person)
      )
    ]
  }
})
