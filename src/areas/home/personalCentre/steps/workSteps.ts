import type { Received } from '@/core/operations'
import type { StepSummary } from './api'

/** Today's steps at work, from what the phone has just counted and what the back end last knew. */
export function workStepsToday(counted: number, { workSteps = 0, initSteps = 0 }: Received<Partial<StepSummary>>): number {
  if (counted === 0 || counted === workSteps) return workSteps
  const since = counted - initSteps
  return Math.abs(counted < workSteps ? workSteps + since : since)
}
