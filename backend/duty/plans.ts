/*
 * Holds the shift plans, each a span of days with the times of its daily shifts, and answers the
 * requests to read, save and pick them. The list is shared with the schedules, which keep the ids
 * of a plan and its shifts, so these must survive a change.
 */
import type { PlannedShift } from '../../src/areas/duty/planning/api'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { allowName, found, newId, records } from '../records.ts'

interface Plan {
  id: string
  name: string
  startDay: string
  endDay: string
  details: Required<PlannedShift>[]
}

function plan(name: string, [first, last]: [first: number, last: number], ...times: string[]): Plan {
  // Made first because the shifts build on it: plan 5 has shifts 5-1 and 5-2.
  const id = newId()
  const details = times.map((time, index) => {
    // '08:30-16:30' gives start 08:30 and end 16:30.
    const [startTime = '', endTime = ''] = time.split('-')
    return { id: `${id}-${index + 1}`, startTime, endTime }
  })
  return { id, name, startDay: inDays(first), endDay: inDays(last), details }
}

export const plans = records(() => [
  plan('早中班', [-40, 320], '08:30-16:30', '12:00-20:00'),
  plan('早班', [-40, 320], '08:30-16:30'),
  plan('三班倒', [-10, 80], '00:00-08:00', '08:00-16:00', '16:00-23:59'),
  plan('行政班', [-40, 320], '08:30-12:00', '13:30-17:30')
])

export const planOperations = handlers({
  'api/app/work/schedulingPlanApi/get': ({ data }) => found(plans, data.id, '排班计划不存在'),
  'api/app/work/schedulingPlanApi/save'({ data: { id, name, startDay, endDay, details }, user }) {
    allow(mayUse(user, 'ZHIBANJIHUA'))
    allowName(plans, { id, name })
    // The same day for both is allowed.
    if (startDay > endDay) throw new Refusal('结束时间必须大于开始时间')
    // A shift that comes with an id keeps it; only a new one gets another.
    const shifts = details.map(({ startTime, endTime, id: shiftId = newId() }) => ({ id: shiftId, startTime, endTime }))
    const form = { name, startDay, endDay, details: shifts }
    // Changed in place, so the plan keeps its id and position.
    if (id) Object.assign(found(plans, id, '排班计划不存在'), form)
    else plans.unshift({ ...form, id: newId() })
    return null
  },
  'api/app/work/schedulingPlanApi/allSchedulingPlan': () => plans.map(({ id, name }) => ({ value: id, text: name }))
})
