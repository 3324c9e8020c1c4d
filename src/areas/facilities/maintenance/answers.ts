import type { Received } from '@/core/operations'
import { isAnswerable, isAnswered, type CheckAnswers } from '@/shared/checks/checkItems'
import type { AnsweredItem, FacilityCheckItem } from './api'

/** The findings as they are sent. Nothing while an item is left to answer. */
export function findingsOf(items: readonly Received<FacilityCheckItem>[], answers: CheckAnswers): AnsweredItem[] | undefined {
  const asked = items.filter(isAnswerable)
  const findings = asked.flatMap((item): AnsweredItem[] => {
    const { result, content } = answers[item.itemId] ?? {}
    if (!isAnswered({ result, content })) return []
    // A value alone is in order.
    return [{ ...item, result: result ?? 'NORMAL', ...(item.showData && { content }) }]
  })
  return asked.length && findings.length === asked.length ? findings : undefined
}
