/*
 * Lists the people behind one post's count, taking post, department, day and direction from the
 * page query.
 */
import { usePageQuery } from '@/core/navigation'
import { usePage } from '@/core/page'
import { figures, wholeList } from '@/shared/figures/figures'

/** Who signed in at a post. */
export default figures(() => {
  const { openPage } = usePage()
  const {
    id = '',
    deptId = '',
    day = '',
    type = 'ARRIVEPOST'
  } = usePageQuery<'pages/index/workList/stats/arriveAndLeave/details'>()
  // Anything but `LEAVEPOST` is titled as an arrival, in line with the default type above. The
  // title also names the list.
  const title = type === 'LEAVEPOST' ? '离岗明细' : '到岗明细'

  return {
    title,
    lists: [
      wholeList(
        title,
        'api/app/statistics/signLogPostApi/signInPostUsers',
        () => ({ id, deptId, day, type }),
        ({ userId, userName, avatar, signInDate, postName }) => ({
          name: userName,
          avatar,
          detail: signInDate,
          end: postName,
          open: () => openPage('/pages/index/workList/stats/signIn/details/details', { id: userId, date: day })
        })
      )
    ]
  }
})
