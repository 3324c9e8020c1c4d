import type { Received } from '@/core/operations'
import type { CheckResult } from '@/shared/maintenance/maintenance'

/** Something to look at, answered by a mark, by a value or by both. With neither it is a heading. */
export interface CheckItem {
  id: string
  name: string
  seq: number
  showState: boolean
  showData: boolean
}

interface CheckAnswer {
  result?: CheckResult
  content?: string
}

/** What the user has found so far, by item. */
export type CheckAnswers = Record<string, CheckAnswer | undefined>

export const isAnswerable = ({ showState, showData }: Received<Pick<CheckItem, 'showState' | 'showData'>>) =>
  Boolean(showState || showData)

export const isAnswered = ({ result, content }: CheckAnswer = {}) => Boolean(result || content)
