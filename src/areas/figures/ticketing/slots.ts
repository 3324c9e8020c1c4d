import { usePageQuery } from '@/core/navigation'
import { changeSince } from '@/shared/figures/changes'
import { useDay } from '@/shared/figures/choices'
import { figures, persons, section } from '@/shared/figures/figures'
import { slotColumns, slotShares } from './cards'

/** When on a day people want to come. */
export const slots = (title: string, api: 'ticketingApi' | 'sightseeingCarApi', withShares = false) =>
  figures(() => {
    const day = useDay(usePageQuery<'pages/index/workList/stats/tourist/details'>().category || undefined)

    return {
      title,
      choices: [day],
      sections: [
        section(
          `api/app/statistics/bi/${api}/expectCheckInAndTimeNodeByDate`,
          () => ({ date: day.value }),
          ({ totalCount, percent, compared, timeNode, timeNodeData }) => [
            { figures: [persons('当日预约', totalCount, changeSince('day', percent, compared === 'down'))] },
            slotColumns('各时段预约人数', timeNode, timeNodeData),
            ...(withShares ? [slotShares(timeNode, timeNodeData)] : [])
          ]
        )
      ]
    }
  })
