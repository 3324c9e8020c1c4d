/*
 * Shows the posts of a scenic spot on a day, with the totals above and a paged list of the posts
 * below. The choices of spot and day feed one question, which the totals, the list and the link to
 * a post's map share, so they agree on what is shown. In the list an empty time and a count of
 * zero or nothing both appear as '-', while the totals hand their counts on untouched.
 */
import { usePageQuery } from '@/core/navigation'
import { usePage } from '@/core/page'
import { useDay, useScenicSpot } from '@/shared/figures/choices'
import { figures, pagedList, section } from '@/shared/figures/figures'

/** How the posts of a scenic spot are staffed. */
export default figures(() => {
  const { openPage } = usePage()
  const spot = useScenicSpot()
  const day = useDay(usePageQuery<'pages/index/workList/stats/attendance/post'>().date)
  // A function, so that each call reads the spot and the day as they are chosen then; a plain
  // object would keep the first ones.
  const chosen = () => ({ scenicSpotId: spot.value, day: day.value })

  return {
    title: '岗位统计详情',
    choices: [spot, day],
    sections: [
      section('', 'api/app/statistics/workStatisticsApi/scenicPostData', chosen, (counts) => [
        {
          figures: [
            { name: '景区岗位', value: counts.scenicPostNum, unit: '个' },
            { name: '岗位人数', value: counts.postUserNum, unit: '人' },
            { name: '到岗人数', value: counts.arrivedPostNum, unit: '人' }
          ]
        }
      ])
    ],
    lists: [
      pagedList('岗位', 'api/app/statistics/workStatisticsApi/scenicPostList', chosen, (post) => ({
        card: {
          title: post.scenicPostName,
          picture: post.image ?? '',
          facts: [
            ['上班时间', post.startTime || '-'],
            ['下班时间', post.endTime || '-'],
            ['岗位人数', post.postUserNum ? `${post.postUserNum}人` : '-'],
            ['到岗人数', post.arrivedNum ? `${post.arrivedNum}人` : '-']
          ],
          footer: post.scenicSpotName,
          more: '查看详情'
        },
        // Adds the spot and day of the moment of the press to the id of the post.
        open: () => openPage('/pages/index/workList/stats/attendance/postMap', { id: post.id, ...chosen() })
      }))
    ]
  }
})
