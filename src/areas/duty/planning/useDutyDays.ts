import { computed, ref } from 'vue'
import { toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { daysNumbered, daysUnder, fitDays, readMonthDays, ruleNames } from '@/shared/duty/dutyDays'
import type { DutyDays, DutySchedule } from '@/shared/duty/schedules'

/** On which days people work: a period, and what the user makes of it by taps, rules and numbers. */
export function useDutyDays(earlier: Partial<Received<DutySchedule>> = {}) {
  const period = ref({ startDay: earlier.startDay ?? '', endDay: earlier.endDay ?? '' })
  const accepted = ref(period.value)
  const days = ref({ ...earlier.days } as DutyDays)

  const { weekRestDay = earlier.id ? [] : [...ruleNames.keys()] } = earlier
  const rules = ref(weekRestDay)
  const switchedOn = ref<number[]>([])

  const typed = ref(earlier.monthRestDay ?? '')
  /** The numbers that were typed. Nothing while one of them can't be meant. */
  const monthDays = computed(() => readMonthDays(typed.value))

  function changePeriod(change: Partial<typeof period.value>) {
    period.value = { ...period.value, ...change }
    const { startDay, endDay } = period.value
    if (!startDay || !endDay) return
    if (startDay > endDay) {
      toast('结束时间应大于开始时间！')
      period.value = accepted.value
      return
    }
    accepted.value = period.value
    days.value = fitDays(days.value, startDay, endDay)
  }

  function toggle(day: string) {
    days.value[day] = !days.value[day]
  }

  function toggleRule(rule: number) {
    const on = !rules.value.includes(rule)
    for (const list of [rules, switchedOn]) {
      const others = list.value.filter((other) => other !== rule)
      list.value = on ? [...others, rule] : others
    }
    for (const day of daysUnder(rule, days.value)) days.value[day] = on
  }

  function readTyped() {
    if (!monthDays.value) return toast('输入格式不正确，请重新输入！')
    for (const day of daysNumbered(monthDays.value, days.value)) days.value[day] = true
  }

  return { period, accepted, days, rules, switchedOn, typed, monthDays, changePeriod, toggle, toggleRule, readTyped }
}
