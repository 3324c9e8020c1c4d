/*
 * Types the requests about inspections and their answers. One operation gives the options to
 * filter by, and the chosen Filters are the question of the others, with paging added for the
 * ranking. Plans and tasks are each counted as a whole and again by type of facility, so the
 * shared counts are declared once and reused at both levels.
 */
import type { FilterOption, Filters } from '@/core/filters'
import type { PageData, PageRequest } from '@/core/paging'

/** Plans by how often they come round. */
interface PlanCounts {
  totalNum: number
  yearNum: number
  quarterNum: number
  monthNum: number
  weekNum: number
  dayNum: number
  temporaryNum: number
}

/**
 * Holds just the counts that have the same name at both levels. The total and the finished ones
 * are named differently in each, so they are declared with the operation.
 */
interface TaskCounts {
  newNum: number
  patrolingNum: number
  abortNum: number
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/inspection/searchParam': Get<Nothing, FilterOption[]>
    'api/app/statistics/inspection/planStatistics': Get<
      Filters,
      { planNum: number; terminationNum: number; effectiveNum: number }
    >
    'api/app/statistics/inspection/taskStatistics': Get<
      Filters,
      { taskNum: number; normalNum: number; patrolingNum: number; finishNum: number; abortNum: number }
    >
    'api/app/statistics/inspection/inspectionRanking': Get<
      Filters & PageRequest,
      PageData<{ avatar: string; name: string; postName: string; unitName: string; inspectionNum: number }>
    >
    'api/app/statistics/inspection/planFacilitiesTypeStatistics': Get<
      Filters,
      PlanCounts & { childrenList: (PlanCounts & { title: string })[] }
    >
    /** The finished ones are `finishnum` in all, and `finishNum` of each type. */
    'api/app/statistics/inspection/taskFacilitiesTypeStatistics': Get<
      Filters,
      TaskCounts & {
        /**
         * The total of the whole; each type below calls its own totalNum.
         */
        taskTotalNum: number
        finishnum: number
        childrenList: (TaskCounts & { title: string; totalNum: number; finishNum: number })[]
      }
    >
    'api/app/statistics/inspection/inspectionAnalysis': Get<
      Filters,
      { xAxisData: string[]; seriesData: { name: string; data: number[] }[] }
    >
    'api/app/statistics/inspection/frequencyAnalysis': Get<Filters, { seriesData: { name: string; value: number }[] }>
  }
}
