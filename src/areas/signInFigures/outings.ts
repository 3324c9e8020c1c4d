/*
 * Describes a page of figures on outings: a ring with the share of each type and their total, and
 * below it a paged list of the outings themselves. Both are asked for by the same department and
 * day, and a tap on an outing opens its map.
 */
import { usePage } from '@/core/page'
import { useDay, useDepartment } from '@/shared/figures/choices'
import { figures, pagedList, section } from '@/shared/figures/figures'

/** Who has been out on errands. */
export default figures(() => {
  const { openPage } = usePage()
  const department = useDepartment()
  const day = useDay()
  // A function rather than a fixed object, so that each call reads the department and day chosen
  // by then.
  const chosen = () => ({ deptId: department.value, day: day.value })

  return {
    title: '外出签到统计',
    choices: [department, day],
    sections: [
      section('api/app/statistics/signLogApi/signLogStaitstics', chosen, ({ signLogNum, signLogTypeList }) => [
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
      pagedList('外出明细', 'api/app/statistics/signLogApi/signLogGooutList', chosen, (outing) => ({
        id: outing.id,
        name: outing.userName,
        avatar: outing.avatar,
        detail: outing.time,
        end: outing.clockInTypeStr,
        lines: outing.address ? [outing.address] : [],
        // The address is bound to `outing: true` in signIn/routes.ts, so the `id` has to be that
        // of an outing.
        open: () => openPage('/pages/index/workList/stats/signIn/details/details1', { id: outing.id })
      }))
    ]
  }
})
