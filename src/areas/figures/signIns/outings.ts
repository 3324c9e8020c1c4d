/*
 * Shows a ring of outings by type and a paged list of the single outings. Both use the one
 * `question` from `useDeptDay`, so they cover the same department and day.
 */
import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, pagedList, section } from '@/shared/figures/figures'

/** Who has been out on errands. */
export default figures(() => {
  const { openPage } = usePage()
  const { choices, question } = useDeptDay()

  return {
    title: '外出签到统计',
    choices,
    sections: [
      section('', 'api/app/statistics/signLogApi/signLogStaitstics', question, ({ signLogNum, signLogTypeList }) => [
        {
          ring: {
            parts: signLogTypeList?.map(({ name, number }) => ({ name, value: number })),
            total: signLogNum,
            caption: '外出合计',
            unit: '次',
            filledOnly: true
          }
        }
      ])
    ],
    lists: [
      pagedList('外出明细', 'api/app/statistics/signLogApi/signLogGooutList', question, (outing) => ({
        name: outing.userName,
        avatar: outing.avatar,
        detail: outing.time,
        end: outing.clockInTypeStr,
        lines: outing.address ? [outing.address] : [],
        // Passes the outing's own id to `details1`, whereas the lists of people pass a person's id
        // to `details`.
        open: () => openPage('/pages/index/workList/stats/signIn/details/details1', { id: outing.id })
      }))
    ]
  }
})
