import type { Received } from '@/core/operations'
import type { CheckAnswers, CheckItem } from '@/shared/checks/checkItems'
import type { AreaCheckLogItem } from './api'

/** The findings as they are sent. What takes no mark is in order; what was left open has no result. */
export const logItemsOf = (items: readonly Received<CheckItem>[], answers: CheckAnswers): AreaCheckLogItem[] =>
  items.map((item) => {
    const { result = item.showState ? undefined : 'NORMAL', content } = answers[item.id] ?? {}
    return {
      itemId: item.id,
      itemName: item.name,
      seq: item.seq,
      result: result && (result === 'NORMAL' ? 'QUALIFIED' : 'UNQUALIFIED'),
      count: (item.showData && content) || undefined
    }
  })
