import { useAnswer } from '@/core/answer'

interface List<Row> {
  data?: { content?: readonly Row[] }
}

/**
 * For `lookUp`: whether a report got there although no good answer came. Then the user's list holds one that it didn't
 * when the page opened.
 */
export function useReportLookUp<Row extends { id: string }>(ask: () => Promise<List<Row> | undefined>) {
  const before = useAnswer(ask)

  return async (isIt: (row: Row) => boolean) => {
    const known = before.answer?.content
    const now = known && (await ask())?.data?.content
    return now?.some((row) => !known?.some(({ id }) => id === row.id) && isIt(row)) ? {} : undefined
  }
}
