/*
 * Shows the staff of a department in two rings, by type and by education, and in one paged list
 * for each group. All requests start from the same chosen department, and the lists add the type
 * of their group. No day is asked for, and useOpenMonth gets none either.
 */
import { usePageQuery } from '@/core/navigation'
import { useDepartment } from '@/shared/figures/choices'
import { figures, pagedList, section } from '@/shared/figures/figures'
import type { StaffType } from './api'
import { personOf, staffParts, useOpenMonth } from './peopleLists'

/**
 * The order matters: the answer is read by place and then by name, so the entry at place 0 must
 * hold its number under the first name. An entry that is missing gives an undefined value instead
 * of an error.
 */
const levels = ['研究生及以上', '大学本科', '大学专科', '高中及以下'] as const

/**
 * Each entry makes one list, in this order.
 */
const groups: { name: string; type: StaffType }[] = [
  { name: '全部人员', type: 'ALLUSER' },
  { name: '管理人员', type: 'MANAGERUSER' },
  { name: '普通职员', type: 'GENERALUSER' }
]

/** The staff of a department, whatever the day. */
export default figures(() => {
  const openMonth = useOpenMonth()
  const department = useDepartment(usePageQuery<'pages/index/workList/stats/attendance/roster'>().deptId)
  const chosen = () => ({ deptId: department.value })

  return {
    title: '人员明细',
    choices: [department],
    sections: [
      section('员工合计', 'api/app/statistics/workStatisticsApi/userTypeProportion', chosen, (staff) => [
        { ring: { parts: staffParts(staff), caption: '总计(人)', unit: '人' } }
      ]),
      section('人员学历占比', 'api/app/statistics/workStatisticsApi/userEducationProportion', chosen, (counts) => [
        { ring: { parts: levels.map((name, place) => ({ name, value: counts[place]?.[name] })), unit: '人', rounded: true } }
      ])
    ],
    lists: groups.map(({ name, type }) =>
      pagedList(
        name,
        'api/app/statistics/workStatisticsApi/userTypeList',
        () => ({ ...chosen(), type }),
        (user) => ({ ...personOf(user), open: openMonth(user) })
      )
    )
  }
})
