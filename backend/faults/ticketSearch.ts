import type { FilterOption } from '../../src/core/filters'

interface Search {
  search?: string
  params?: string
}

/** The rows that hold the text and, for each filter in use, one of its ticked values. */
export function matching<Row>(
  rows: Row[],
  { search = '', params }: Search,
  describe: (row: Row) => { texts: string[]; values: Record<string, string> }
): Row[] {
  const wanted = Object.entries(JSON.parse(params || '{}') as Record<string, string>)
  return rows.filter((row) => {
    const { texts, values } = describe(row)
    return (
      texts.some((text) => text.includes(search)) &&
      wanted.every(([field, ticked]) => ticked.split(',').includes(values[field] ?? ''))
    )
  })
}

/** A filter of which several values can be ticked. */
export const filterOf = (searchName: string, field: string, values: Record<string, string>): FilterOption => ({
  searchName,
  searchType: 'CHECKBOX',
  selectList: Object.entries(values).map(([fieldValue, fieldName]) => ({ field, fieldName, fieldValue }))
})
