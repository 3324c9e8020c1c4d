/*
 * Reads a department and a day from the page query, fetches the types of sign-in and makes a tab
 * with its own list for each.
 */
import { useAnswer } from '@/core/answer'
import { usePageQuery } from '@/core/navigation'
import { usePage } from '@/core/page'
import { getList } from '@/core/requests'
import { figures, wholeList } from '@/shared/figures/figures'

/** The sign-ins of a day, a tab for each type. */
export default figures(() => {
  const { openPage } = usePage()
  // The query says `date` where the requests say `day`, hence the renaming.
  const { deptId = '', date: day = '' } = usePageQuery<'pages/index/workList/stats/signIn/signInClassify/signInClassify'>()

  const listOf = ({ text = '', value: signTypeId = '' }) =>
    wholeList(
      text,
      'api/app/statistics/signLogApi/signLogTypeStaitstics',
      () => ({ deptId, day, signTypeId }),
      ({ userId, userName, avatar, postName, signInDate }) => ({
        name: userName,
        avatar,
        detail: postName,
        end: signInDate,
        open: () => openPage('/pages/index/workList/stats/signIn/details/details', { id: userId })
      })
    )

  return {
    title: '签到统计',
    tabs: useAnswer(async () => {
      // A missing reply is passed on as it is, since only a real one has `data` to map.
      const types = await getList('api/app/statistics/signLogApi/signType')
      return types && { data: types.data.map(listOf) }
    })
  }
})
