/*
 * Lists the people behind one irregular count, for the type, department and day that come with the
 * page's query. There are no choices here, so the question stays as the query gave it.
 */
import { usePageQuery } from '@/core/navigation'
import { usePage } from '@/core/page'
import { figures, wholeList } from '@/shared/figures/figures'
import type { Irregularity } from './api'

/**
 * One title for each type, used for the page and its list alike.
 */
const titles: Record<Irregularity, string> = { ABSENTEEISM: '待打卡人员', BELATE: '迟到人员', EARLYOUT: '早退人员' }

/** Those behind one of the irregular figures of a day. */
export default figures(() => {
  const { openPage } = usePage()
  // Without a type the page shows those still expected to clock in.
  const {
    type = 'ABSENTEEISM',
    deptId = '',
    day = ''
  } = usePageQuery<'pages/index/workList/stats/clockIn/improperDetails/improperDetails'>()

  return {
    title: titles[type],
    lists: [
      wholeList(
        titles[type],
        'api/app/statistics/clockInApi/abnormalStatistics',
        () => ({ type, deptId, day }),
        ({ userId, userName, avatar, postName, startWorkDate }) => ({
          name: userName,
          avatar,
          detail: postName,
          end: startWorkDate,
          // What is called day here goes on as date, and the person's userId as id.
          open: () => openPage('/pages/index/workList/stats/signIn/details/details', { id: userId, date: day })
        })
      )
    ]
  }
})
