/*
 * Shows who belongs to a plan on one day, asking with the plan, department and day that the page
 * was opened with. Each plan of the answer becomes a titled group of people. A person is 'done'
 * only with a truthy clockInStatus; a missing one counts as 'amiss'.
 */
import { usePageQuery } from '@/core/navigation'
import { figures, section } from '@/shared/figures/figures'
import { useOpenMonth } from './peopleLists'

/** Who belongs to a plan, and whether they are there. */
export default figures(() => {
  // Missing parameters become empty strings, so the question below has all three fields as
  // strings.
  const { planId = '', deptId = '', day = '' } = usePageQuery<'pages/index/workList/stats/clockIn/scheduling/scheduling'>()
  const openMonth = useOpenMonth(() => day)

  return {
    title: '行政班次',
    sections: [
      section(
        '',
        'api/app/statistics/clockInApi/getGroupPlan',
        () => ({ planId, deptId, day }),
        (plans) =>
          plans.map(({ planName, list = [] }) => ({
            title: planName,
            people: list.map(({ id, userId, userName, avatar, postName, clockInStatus, clockInStatusComment }) => ({
              id,
              name: userName,
              avatar,
              detail: postName,
              end: clockInStatusComment,
              state: clockInStatus ? 'done' : 'amiss',
              open: openMonth({ id, userId })
            }))
          }))
      )
    ]
  }
})
