import { reactive, shallowReactive, toRef } from 'vue'
import { usePreset } from '@/components/form/usePreset'
import { useAnswer, type Answer } from '@/core/answer'
import { getDate } from '@/core/dates'
import type { FilterOption, Filters } from '@/core/filters'
import type { Received } from '@/core/operations'
import { rangeOf, stepPeriod, type DayRange, type PeriodType } from '@/core/periods'
import { getList } from '@/core/requests'
import { useChosenDay } from '@/core/today'
import type { NamedRecord } from './api'

/**
 * What figures are about: one of a list, or a date. Whatever asks for its `value` is asked anew when that changes. What
 * takes more to choose has a page of its own, which a press opens.
 */
export type Choice = OptionChoice | AskedChoice | DateChoice | { readonly text: string; press: () => unknown }

/** Figures begin anew with another question, and with a new day: they may be those of today without asking for it. */
export const followsOf = ({ question }: { question: () => unknown }) => [() => getDate(), () => JSON.stringify(question())]

/** One of a few. */
export interface OptionChoice<Id extends string = string> {
  value: Id
  readonly options: readonly { id: Id; name: string }[]
}

interface AskedChoice extends OptionChoice {
  /** Where the options come from. */
  readonly source: Answer<unknown>
}

interface DateChoice {
  value: string
  readonly kind: 'day' | 'month'
  /** The last on offer. */
  readonly max?: string
  /** How it is written, else in words. */
  readonly text?: string
}

/** One of a few that are there from the start. */
export const useOption = <Id extends string>(
  options: readonly { id: Id; name: string }[],
  id = options[0]!.id
): OptionChoice<Id> => shallowReactive({ value: id, options })

/** One of what the back end lists: the first, unless the page was opened with another. */
export function useListChoice(ask: () => Promise<{ data?: Received<NamedRecord>[] } | undefined>, id = ''): AskedChoice {
  const source = useAnswer(ask)
  const choice = shallowReactive({
    value: id,
    source,
    get options() {
      return (source.answer ?? []).map(({ id, name = '' }) => ({ id, name }))
    }
  })
  usePreset(toRef(choice, 'value'), () => choice.options[0]?.id)
  return choice
}

export const useDepartment = (id?: string) => useListChoice(() => getList('api/app/common/commonApi/userDeptList'), id)

export const useScenicSpot = () => useListChoice(() => getList('api/app/common/commonApi/scenicSpotTree'))

export const useDay = (day?: string): DateChoice => reactive({ value: useChosenDay(day), kind: 'day' })

/** The same for what is known of days that have begun. */
export const useDayUpToNow = (day?: string): DateChoice =>
  reactive({
    value: useChosenDay(day),
    kind: 'day',
    get max() {
      return getDate()
    }
  })

/** The days from one to another, today at first. Neither passes the other. */
export function useDays() {
  const days = reactive({ startDate: useChosenDay(), endDate: useChosenDay() })
  const choiceOf = (end: keyof typeof days, after = ''): DateChoice => ({
    kind: 'day',
    get max() {
      return getDate()
    },
    get text() {
      return days[end].slice(5) + after
    },
    get value() {
      return days[end]
    },
    set value(day) {
      days[end] = day
      if (days.startDate > days.endDate) days.startDate = days.endDate = day
    }
  })
  return { days, choices: [choiceOf('startDate', ' ~'), choiceOf('endDate')] }
}

/** Most figures of people are those of a department on a day. */
export function useDeptDay(deptId?: string, date?: string) {
  const [department, day] = [useDepartment(deptId), useDay(date)]
  return { choices: [department, day], question: () => ({ deptId: department.value, day: day.value }) }
}

export const useMonth = (): DateChoice => reactive({ value: useChosenDay('', () => getDate(true)), kind: 'month' })

/** Filters that the back end defines. */
export interface FilterChoice {
  value?: Filters
  readonly of: Answer<readonly FilterOption[]>
}

export const useFilters = (ask: () => Promise<{ data?: readonly FilterOption[] } | undefined>): FilterChoice =>
  shallowReactive({ value: undefined, of: useAnswer(ask) })

/** A day, a week, a month or a year to step through. Each type keeps a time of its own. */
export interface Period extends DayRange {
  readonly types: readonly PeriodType[]
  readonly type: PeriodType
  /** A day in it. */
  readonly day: string
  /** A day in the one that is kept for a type. */
  dayOf: (type: PeriodType) => string
  /** As the back end writes it: YYYY-MM-DD, YYYY-MM or YYYY. */
  readonly time: string
  /** Nothing lies after it yet. */
  readonly isLast: boolean
  step: (steps: number) => void
  goTo: (day: string) => void
  turnTo: (type: PeriodType) => void
}

const written: Record<PeriodType, number> = { day: 10, week: 10, month: 7, year: 4 }

export function usePeriod(
  types: readonly PeriodType[] = ['day', 'month', 'year'],
  type = types[0]!,
  known: Partial<Record<PeriodType, string>> = {}
): Period {
  const days = shallowReactive(known)
  const startOf = (day: string) => rangeOf(period.type, day).startTime
  const period: { -readonly [Field in keyof Period]: Period[Field] } = shallowReactive({
    types,
    type,
    get day() {
      return period.dayOf(period.type)
    },
    // A month or a year may come without the day that stands for it.
    dayOf: (type: PeriodType) => `${days[type] || getDate()}-01-01`.slice(0, 10),
    get startTime() {
      return startOf(period.day)
    },
    get endTime() {
      return rangeOf(period.type, period.day).endTime
    },
    get time() {
      return period.day.slice(0, written[period.type])
    },
    get isLast() {
      return period.endTime >= getDate()
    },
    step: (steps: number) => period.goTo(stepPeriod(period.type, period.day, steps)),
    /** Whoever comes back to the present one is there after midnight, too. */
    goTo: (day: string) => void (days[period.type] = startOf(day) === startOf(getDate()) ? '' : day),
    turnTo: (type: PeriodType) => void (period.type = type)
  })
  return period
}
