import type { Received } from '@/core/operations'
import type { CheckResult } from '@/shared/maintenance/maintenance'
import type { AnsweredItem, CheckItem } from './api'

/** What the user has found so far, by item. */
export type Answers = Record<string, { result?: CheckResult; content?: string } | undefined>

/** One that takes neither a mark nor a value is a heading. */
export const isAnswerable = ({ showState, showData }: Received<CheckItem>) => Boolean(showState || showData)

/** The findings as they are sent. Nothing while an item is left to answer. */
export function findingsOf(items: readonly Received<CheckItem>[], answers: Answers): AnsweredItem[] | undefined {
  const asked = items.filter(isAnswerable)
  const findings = asked.flatMap((item): AnsweredItem[] => {
    const { result, content } = answers[item.itemId] ?? {}
    if (!result && !content) return []
    // A value alone is in order.
    return [{ ...item, result: result ?? 'NORMAL', ...(item.showData && { content }) }]
  })
  return asked.length && findings.length === asked.length ? findings : undefined
}
