/*
 * Makes the pages that show one day's bookings by time slot, for park tickets as well as for
 * buses. The day comes from the page's query and can be changed; one answer then feeds a card of
 * columns and, if wanted, a card of shares.
 */
import { usePageQuery } from '@/core/navigation'
import { formatRatio, sumOf } from '@/core/numbers'
import { changeSince } from '@/shared/figures/changes'
import { useDay } from '@/shared/figures/choices'
import { figures, section, type FigureCard } from '@/shared/figures/figures'
import { slotColumns } from './cards'

/**
 * Slots and numbers are matched by position, and missing lists give a card without bars.
 */
const slotShares = (slots: readonly string[] = [], data: readonly number[] = []): FigureCard => {
  // Summed from the slots themselves, so the shares are parts of what is shown: 30, 50 and 20 make
  // 100, and the first slot has 30 of 100.
  const total = sumOf(data)
  const bars = slots.map((name, slot) => ({ name, value: data[slot], share: formatRatio(data[slot], total) }))
  return { title: '各时段预约人数占比', bars: { bars, unit: '人' } }
}

/** When on a day people want to come. */
export const slots = (title: string, api: 'ticketingApi' | 'sightseeingCarApi', withShares = false) =>
  figures(() => {
    // The bus page comes through here as well. Naming the ticket page does for both, because their
    // routes declare the same query.
    const day = useDay(usePageQuery<'pages/index/workList/stats/tourist/details'>().category)

    // The api picks the back end's branch within the path; both branches answer in the same shape,
    // so one callback serves them.
    return {
      title,
      choices: [day],
      sections: [
        section(
          '当日预约',
          `api/app/statistics/bi/${api}/expectCheckInAndTimeNodeByDate`,
          () => ({ date: day.value }),
          ({ totalCount, percent, compared, timeNode, timeNodeData }) => [
            {
              note: '各时段预约人数',
              headline: { value: totalCount, unit: '人', change: changeSince('day', percent, compared === 'down') },
              ...slotColumns(timeNode, timeNodeData)
            },
            ...(withShares ? [slotShares(timeNode, timeNodeData)] : [])
          ]
        )
      ]
    }
  })
