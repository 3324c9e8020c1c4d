/*
 * Sums up the emergencies of a chosen period in three sections: the main counts, the totals with
 * their bars, and a card for each kind. They share one question from usePeriodSince. The totals
 * and the cards lead on to the page of a kind, taking the period along.
 */
import { usePage } from '@/core/page'
import { figures, section } from '@/shared/figures/figures'
import { eventCard, reactions } from './cards'
import { usePeriodSince } from './period'

/** How many emergencies there were, of which kinds, and whether somebody answered. */
export default figures(() => {
  const { openPage } = usePage()
  const period = usePeriodSince()
  // Returns a function, so the period is read at the press. With the month chosen it sends
  // dateIndex 2 and timeType 'MONTH'; with a day, 0 and ''. An empty id opens all kinds.
  const openKind = (id: string) => () => openPage('/pages/index/workList/stats/safe/safeDetail', { id, ...period.query })

  return {
    title: '安防统计',
    // A getter, because the choice of a day is there only while the type is 'DAY'.
    get choices() {
      return period.choices
    },
    sections: [
      section('应急事件', 'api/app/statistics/scenicSpotSecurityApi/homePageData', period.question, (home) => [
        {
          warning: home.notRresponseNumber ? `当前${home.notRresponseNumber}事件无人响应` : undefined,
          figures: [
            { name: '合计应急事件数(次)', value: home.eventNumber },
            { name: '呼叫指挥中心次数(次)', value: home.centerNumber }
          ]
        }
      ]),
      section('应急事件总计', 'api/app/statistics/scenicSpotSecurityApi/eventTotalStatistics', period.question, (totals) => [
        {
          note: '查看详情',
          open: openKind(''),
          figures: reactions(totals),
          bars: { bars: totals.typeList ?? [], unit: '次' }
        }
      ]),
      section('各类事件', 'api/app/statistics/scenicSpotSecurityApi/eventTypeListStatistics', period.question, (kinds) =>
        kinds.map((kind) => ({
          title: `${kind.scenicSpotSecurityTypeName ?? ''}事件`,
          note: '查看详情',
          open: openKind(kind.scenicSpotSecurityTypeId),
          ...eventCard(kind)
        }))
      )
    ]
  }
})
