/*
 * Declares the questions and answers of the work-order statistics and merges them into
 * `Operations`, keyed by path. `searchParam` takes nothing and gives the options; the values
 * chosen from them, as `Filters`, are the question of the other five requests.
 */
import type { FilterOption, Filters } from '@/core/filters'

/** Orders (wx) to repair and (bx) under warranty: how many, whether for a fault that was reported, and what they cost. */
interface RepairCounts {
  wxOrderNum: number
  wxSystemNum: number
  wxhandmadeNum: number
  /**
   * Amounts each bring their own unit, so two of them may differ in scale and must be shown with
   * the unit beside them.
   */
  wxcostsAmount: number
  wxcostsAmountUnit: string
  wxUnsettledAmount: number
  wxUnsettledAmountUnit: string
  wxSettledAmount: number
  wxSettledAmountUnit: string
  bxOrderNum: number
  bxSystemNum: number
  bxhandmadeNum: number
  bxcostsAmount: number
  bxcostsAmountUnit: string
}

export interface Share {
  name: string
  value: number
}

export interface Curves {
  xAxisData: string[]
  seriesData: { name: string; data: number[] }[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/workOrder/searchParam': Get<Nothing, FilterOption[]>
    'api/app/statistics/workOrder/repairStatistics': Get<Filters, RepairCounts>
    'api/app/statistics/workOrder/orderStatistics': Get<
      Filters,
      { facilitiesTypeName: string; typeNumber: number; seriesData: Share[] }[]
    >
    'api/app/statistics/workOrder/orderAnalysis': Get<Filters, Curves>
    'api/app/statistics/workOrder/costProportion': Get<Filters, { unitValue: string; seriesData: Share[] }>
    'api/app/statistics/workOrder/merchantAnalysis': Get<Filters, Curves & { legendData: string[] }>
  }
}
