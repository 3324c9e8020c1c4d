import { computed } from 'vue'
import { toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { daysNumbered, daysUnder, fitDays, readMonthDays, ruleNames } from '@/shared/duty/dutyDays'
import type { DutyDays, DutySchedule } from '@/shared/duty/schedules'

/** On which days people work, as a schedule's form holds it from the beginning. */
export function dutyDaysOf(earlier: Partial<Received<DutySchedule>> = {}) {
  const period = { startDay: earlier.startDay ?? '', endDay: earlier.endDay ?? '' }
  const { weekRestDay = earlier.id ? [] : [...ruleNames.keys()] } = earlier
  return {
    period,
    accepted: period,
    days: { ...earlier.days } as DutyDays,
    // Numbers may come as text.
    rules: weekRestDay.map(Number),
    switchedOn: [] as number[],
    typed: earlier.monthRestDay ?? ''
  }
}

/** What the user makes of a period by taps, rules and numbers. */
export function useDutyDays(form: ReturnType<typeof dutyDaysOf>) {
  /** The numbers that were typed. Nothing while one of them can't be meant. */
  const monthDays = computed(() => readMonthDays(form.typed))

  function changePeriod(change: Partial<typeof form.period>) {
    form.period = { ...form.period, ...change }
    const { startDay, endDay } = form.period
    if (!startDay || !endDay) return
    if (startDay > endDay) {
      toast('结束时间应大于开始时间！')
      form.period = form.accepted
      return
    }
    form.accepted = form.period
    form.days = fitDays(form.days, startDay, endDay)
  }

  function toggle(day: string) {
    form.days[day] = !form.days[day]
  }

  function toggleRule(rule: number) {
    const on = !form.rules.includes(rule)
    for (const list of ['rules', 'switchedOn'] as const) {
      const others = form[list].filter((other) => other !== rule)
      form[list] = on ? [...others, rule] : others
    }
    for (const day of daysUnder(rule, form.days)) form.days[day] = on
  }

  function readTyped() {
    if (!monthDays.value) return toast('输入格式不正确，请重新输入！')
    for (const day of daysNumbered(monthDays.value, form.days)) form.days[day] = true
  }

  return { form, monthDays, changePeriod, toggle, toggleRule, readTyped }
}
