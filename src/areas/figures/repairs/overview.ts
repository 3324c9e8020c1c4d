/*
 * Builds the repair screen from five sections that share one question, the chosen filters. Each
 * section names a path and a function that turns its answer into cards, mostly by renaming the
 * back end's fields to `steps`, `series`, `parts` and `unit`. The same `filters` value is handed
 * to the screen and read by `chosen`.
 */
import { getList } from '@/core/requests'
import { useFilters } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'

/** What was broken, what repairing it cost, and who did it. */
export default figures(() => {
  // The options are passed as a function that requests them, so `useFilters` decides when to call
  // it.
  const filters = useFilters(() => getList('api/app/statistics/workOrder/searchParam'))
  // A function, not a value, so that each call reads the current filters. Without any, the
  // question is an empty object rather than null.
  const chosen = () => filters.value ?? {}

  // The number of cards depends on the section: the counts always give two, while the order
  // statistics give a ring for each facility type, so three types make three rings and an empty
  // answer makes none.
  return {
    title: '维保统计',
    filters,
    sections: [
      section('维修统计', 'api/app/statistics/workOrder/repairStatistics', chosen, (counts) => [
        {
          figures: [
            { name: '工单合计', value: counts.wxOrderNum, unit: '条' },
            { name: '故障派工', value: counts.wxSystemNum, unit: '条' },
            { name: '临时派工', value: counts.wxhandmadeNum, unit: '条' },
            { name: '维修费用', value: counts.wxcostsAmount, unit: counts.wxcostsAmountUnit },
            { name: '待结算', value: counts.wxUnsettledAmount, unit: counts.wxUnsettledAmountUnit },
            { name: '已结算', value: counts.wxSettledAmount, unit: counts.wxSettledAmountUnit }
          ]
        },
        {
          title: '保修统计',
          figures: [
            { name: '工单合计', value: counts.bxOrderNum, unit: '条' },
            { name: '维修费用', value: counts.bxcostsAmount, unit: counts.bxcostsAmountUnit },
            { name: '故障派工', value: counts.bxSystemNum, unit: '条' },
            { name: '临时派工', value: counts.bxhandmadeNum, unit: '条' }
          ]
        }
      ]),
      section('工单统计', 'api/app/statistics/workOrder/orderStatistics', chosen, (types) =>
        types.map(({ facilitiesTypeName: title, typeNumber, seriesData: parts }) => ({
          title,
          ring: { parts, total: typeNumber, caption: '工单统计', unit: '单' }
        }))
      ),
      section(
        '工单数量分析',
        'api/app/statistics/workOrder/orderAnalysis',
        chosen,
        ({ xAxisData: steps, seriesData: series }) => [{ curves: { steps, series, unit: '单' } }]
      ),
      section(
        '维修费用占比',
        'api/app/statistics/workOrder/costProportion',
        chosen,
        ({ unitValue: unit, seriesData: parts }) => [{ ring: { parts, unit } }]
      ),
      section(
        '单位维保分析',
        'api/app/statistics/workOrder/merchantAnalysis',
        chosen,
        ({ xAxisData: steps, seriesData: series }) => [{ curves: { steps, series, look: 'stack', unit: '单' } }]
      )
    ]
  }
})
