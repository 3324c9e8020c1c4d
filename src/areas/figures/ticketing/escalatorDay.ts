/*
 * Shows the escalator's sales on one day, which can be changed on the page. Headline and ring are
 * drawn from the same answer, so they can't disagree on the total.
 */
import { usePageQuery } from '@/core/navigation'
import { useDay } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { escalatorChange, escalatorRing } from './cards'

/** The escalator's tickets of one day. */
export default figures(() => {
  // Starts from the day that was tapped in the trend.
  const day = useDay(usePageQuery<'pages/index/workList/BI/ladder/details'>().category)

  // Asks the operation behind the escalator page's analysis, but by a day in place of a range.
  return {
    title: '大扶梯统计',
    choices: [day],
    sections: [
      section(
        '大扶梯销售分析',
        'api/app/statistics/escalator/salesAnalysis',
        () => ({ day: day.value }),
        (sales) => [
          {
            headline: { value: sales.total, unit: '人', change: escalatorChange(sales) },
            ring: escalatorRing(sales)
          }
        ]
      )
    ]
  }
})
