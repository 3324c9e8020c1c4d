import { countSteps } from '@/platform/native'
import { getDate } from './dates'

let last = { day: '', steps: 0 }

/** Steps the user has walked today; the last count of today while the phone doesn't answer. */
export async function getTodaySteps(): Promise<number> {
  const day = getDate()
  const steps = await countSteps(day)
  if (steps !== undefined) last = { day, steps }
  return last.day === day ? last.steps : 0
}
