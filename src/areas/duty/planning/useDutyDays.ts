import { reactive, ref } from 'vue'
import { toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { daysNumbered, daysUnder, fitDays, readMonthDays, ruleNames } from '@/shared/duty/dutyDays'
import type { DutyDays, DutySchedule } from '@/shared/duty/schedules'

/** On which days people work: a period, and what the user makes of it by taps, rules and numbers. */
export function useDutyDays(earlier: Partial<Received<DutySchedule>> = {}) {
  const period = reactive({ startDay: earlier.startDay ?? '', endDay: earlier.endDay ?? '' })
  let accepted = { ...period }
  const days = ref({ ...earlier.days } as DutyDays)

  const { weekRestDay = earlier.id ? [] : [...ruleNames.keys()] } = earlier
  const rules = ref(new Set(weekRestDay))
  const switchedOn = ref<number[]>([])

  const typed = ref(earlier.monthRestDay ?? '')
  /** What of it was understood last. */
  const monthDays = ref(typed.value)

  function changePeriod(change: Partial<typeof period>) {
    Object.assign(period, change)
    const { startDay, endDay } = period
    if (!startDay || !endDay) return
    if (startDay > endDay) {
      toast('结束时间应大于开始时间！')
      Object.assign(period, accepted)
      return
    }
    accepted = { ...period }
    days.value = fitDays(days.value, startDay, endDay)
  }

  function toggle(day: string) {
    days.value[day] = !days.value[day]
  }

  function toggleRule(rule: number) {
    const on = !rules.value.delete(rule)
    if (on) rules.value.add(rule)
    switchedOn.value = switchedOn.value.filter((other) => other !== rule)
    if (on) switchedOn.value.push(rule)
    for (const day of daysUnder(rule, days.value)) days.value[day] = on
  }

  /** Takes in the numbers that were typed. */
  function readTyped() {
    const numbers = readMonthDays(typed.value)
    if (!numbers) return toast('输入格式不正确，请重新输入！')
    monthDays.value = typed.value
    for (const day of daysNumbered(numbers, days.value)) days.value[day] = true
  }

  return { period, days, rules, switchedOn, typed, monthDays, changePeriod, toggle, toggleRule, readTyped }
}
