import { countSteps } from '@/platform/native'
import { getDate } from './dates'

let last: { day: string; steps: number } | undefined

/** Steps the user has walked today: the last count of today while the phone doesn't answer, and nothing before it has. */
export async function getTodaySteps(): Promise<number | undefined> {
  const day = getDate()
  const steps = await countSteps(day)
  if (steps !== undefined) last = { day, steps }
  return last?.day === day ? last.steps : undefined
}

/** The steps of a way, and how many the phone had counted on the day they were last added to. */
export interface WalkedSteps {
  steps: number
  day?: string
  counted?: number
}

/** Adds what has been walked since. A new day, and a counter that has started anew, begin a new base. */
export function addSteps({ steps, ...before }: WalkedSteps, counted: number | undefined): WalkedSteps {
  if (counted === undefined) return { steps, ...before }
  const day = getDate()
  const since = before.day === day ? counted - (before.counted ?? counted) : 0
  return { steps: steps + Math.max(since, 0), day, counted }
}
