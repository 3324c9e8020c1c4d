/*
 * Shows emergencies in one of two modes, settled by the id in the query: a single kind, or all of
 * them. The mode decides the title, the choices, the section above and what the tabs stand for.
 * The period comes from usePeriodSince in both, so all requests for figures and events ask about
 * the same days.
 */
import { useAnswer } from '@/core/answer'
import { usePageQuery } from '@/core/navigation'
import { usePage } from '@/core/page'
import { getList } from '@/core/requests'
import { useListChoice } from '@/shared/figures/choices'
import { figures, pagedList, section } from '@/shared/figures/figures'
import { eventCard, reactions } from './cards'
import { usePeriodSince } from './period'

const getKinds = () => getList('api/app/statistics/scenicSpotSecurityApi/securityType')

/** All emergencies by their kind, or those of one kind by how they were reported. */
export default figures(() => {
  const { openPage } = usePage()
  const { id, day, timeType } = usePageQuery<'pages/index/workList/stats/safe/safeDetail'>()
  const period = usePeriodSince(day, timeType)
  // An empty id, as the totals of the overview send it, means all kinds. Choosing another kind
  // later changes kind.value, but not the mode.
  const kind = id ? useListChoice(getKinds, id) : undefined

  // Looked up at each call, and empty while the options don't hold the chosen id.
  const nameOf = () => (kind ? (kind.options.find((option) => option.id === kind.value)?.name ?? '') : '应急事件')
  const toRow = (event: { id: string; title?: string }) => ({
    card: { title: event.title, more: '查看' },
    open: () => openPage('/pages/index/workList/stats/safe/details', { id: event.id, title: nameOf() })
  })

  // Read at each request, so it follows both the kind and the period.
  const ofKind = () => ({ ...period.question(), scenicSpotSecurityTypeId: kind?.value ?? '' })

  return {
    // A getter, so the title follows the chosen kind.
    get title() {
      return kind ? `${nameOf()}详情` : '应急事件总计'
    },
    get choices() {
      return kind ? [kind, ...period.choices] : period.choices
    },
    sections: [
      kind
        ? section('', 'api/app/statistics/scenicSpotSecurityApi/eventTypeStatistics', ofKind, (counts) => [eventCard(counts)])
        : section('', 'api/app/statistics/scenicSpotSecurityApi/eventTotalStatistics', period.question, (totals) => [
            { figures: reactions(totals), bars: { bars: totals.typeList ?? [], unit: '次' } }
          ])
    ],
    tabs: useAnswer(async () => {
      // The tabs are ways to report within one kind, or else the kinds themselves. So the id of a
      // tab goes out as eventType in the first case and as scenicSpotSecurityTypeId in the second.
      const types = await (kind ? getList('api/app/statistics/scenicSpotSecurityApi/eventType') : getKinds())
      const lists = types?.data.map(({ id, name = '' }) =>
        kind
          ? pagedList(
              name,
              'api/app/statistics/scenicSpotSecurityApi/eventTypeList',
              () => ({ ...ofKind(), eventType: id }),
              toRow
            )
          : pagedList(
              name,
              'api/app/statistics/scenicSpotSecurityApi/securityTypeList',
              () => ({ ...period.question(), scenicSpotSecurityTypeId: id }),
              toRow
            )
      )
      // Without an answer this hands on undefined, which stays distinct from an answer with no
      // tabs.
      return types && { data: lists }
    })
  }
})
