import { usePageQuery } from '@/core/navigation'
import { changeSince } from '@/shared/figures/changes'
import { useDay } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { escalatorRing } from './cards'

/** The escalator's tickets of one day. */
export default figures(() => {
  const day = useDay(usePageQuery<'pages/index/workList/BI/ladder/details'>().category || undefined)

  return {
    title: '大扶梯统计',
    choices: [day],
    sections: [
      section(
        'api/app/statistics/escalator/salesAnalysis',
        () => ({ day: day.value }),
        (sales) => [
          {
            ...escalatorRing(sales),
            title: '大扶梯销售分析',
            figures: [
              { value: sales.total, unit: '人', change: changeSince('day', sales.ratio, sales.upOrDown !== 'UP') }
            ]
          }
        ]
      )
    ]
  }
})
