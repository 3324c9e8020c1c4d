/*
 * Describes the statistics home page as data: one section that turns the back end's single answer
 * into two totals, a ring of viewing channels and six reader behaviours. The totals and the ring
 * open the list of publications, while each behaviour opens its own list of records.
 */
import { usePage } from '@/core/page'
import { figures, section } from '@/shared/figures/figures'
import type { BehaviorType } from './api'

/** What becomes of the articles that the organisation publishes. */
export default figures(() => {
  const { openPage } = usePage()
  const openPublished = () => openPage('/pages/index/workList/stats/news/recordList/records')

  return {
    title: '企宣统计',
    sections: [
      section(
        '',
        'api/app/statistics/chapterApi/chapterStatistics',
        () => ({}),
        (answer) => {
          // Keeps a figure and the page it opens in step: the same name and value make both the
          // tile and the title of the records.
          const behaviour = (type: BehaviorType, name: string, value: number | string | undefined, unit = '') => {
            // A like count of 12 gives "点赞详情 12次". The reading time is already in words, so it
            // gets no counter after it. A missing value becomes 0 in the title only; the figure
            // itself still receives undefined.
            const title = type === 'readTime' ? `${name} ${value ?? 0}` : `${name}详情 ${value ?? 0}次`
            const open = () => openPage('/pages/index/workList/stats/news/index/singleRecord', { type, title })
            return { name, value, unit, open }
          }
          return [
            {
              figures: [
                { name: '发布文章', value: answer.publishNumber, unit: '篇', open: openPublished },
                { name: '累计查看', value: answer.totalViewNumber, unit: '次', open: openPublished }
              ]
            },
            {
              title: '查看渠道占比',
              open: openPublished,
              ring: {
                parts: [
                  { name: 'Halvren', value: answer.appViewNumber },
                  { name: '其他渠道', value: answer.otherViewNumber }
                ],
                total: answer.totalViewNumber,
                caption: '累计查看',
                unit: '次',
                rounded: true
              }
            },
            {
              figures: [
                behaviour('like', '点赞', answer.likeNumber, '次'),
                behaviour('collect', '收藏', answer.collectionNumber, '次'),
                behaviour('comment', '评论', answer.commentNumber, '条'),
                behaviour('share', '转发', answer.shareNumber, '次'),
                behaviour('readTime', '平均阅读时长', answer.readTime),
                behaviour('video', '视频播放量', answer.videoPlayNumber, '次')
              ]
            }
          ]
        }
      )
    ]
  }
})
