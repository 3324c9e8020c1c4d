/*
 * Plays a back end within the page: it makes up rows, filters and pages them, and offers filter
 * options to go with them. Both functions wait the same short time and wrap their answer in
 * `data`. The options for kind and state carry the very values that the rows hold, so the two have
 * to change together.
 */
import type { FilterOption, FilterValue } from '@/core/filters'
import type { PageRequest } from '@/core/paging'
import { sleep } from '@/platform/sleep'

const names = ['王敏', '赵建国', '陈晓芸', '李清', '周立']
const kinds = ['年假', '事假', '病假']

interface SampleQuery extends PageRequest {
  search?: string
  kind?: string
  state?: string
  startTime?: string
  endTime?: string
}

const answer = () => sleep(50)

/** Answers from within the page, after a short wait: `count` rows, a page at a time. */
export function sampleRows(count: number) {
  // Made once for each call of sampleRows, so all pages come from the same rows. Name, kind and
  // state repeat every 5, 3 and 2 rows, so 30 rows hold every combination. Days fall from 28 to
  // 01, and index 28 begins at 28 again.
  const rows = Array.from({ length: count }, (_, index) => ({
    id: `${index + 1}`,
    name: names[index % names.length]!,
    kind: kinds[index % kinds.length]!,
    state: index % 2 ? 'done' : 'open',
    time: `2027-01-${String(28 - (index % 28)).padStart(2, '0')}`
  }))

  return async ({ pageNumber, pageSize, search = '', kind, state, startTime, endTime }: SampleQuery) => {
    await answer()
    // A filter that is missing or empty lets every row through. Dates compare as text, which works
    // because they are padded with zeros, and both ends are included.
    const found = rows.filter(
      (row) =>
        `${row.name}${row.id}`.includes(search) &&
        (!kind || kind.split(',').includes(row.kind)) &&
        (!state || row.state === state) &&
        (!startTime || row.time >= startTime) &&
        (!endTime || row.time <= endTime)
    )
    // Page numbers begin at 1: page 2 of size 10 takes indexes 10 to 19. A page past the end is
    // empty, while the total still counts all matches.
    const content = found.slice((pageNumber - 1) * pageSize, pageNumber * pageSize)
    return { data: { content, totalElements: found.length } }
  }
}

function value(field: string, fieldName: string, fieldValue: string, children: FilterValue[] = []): FilterValue {
  return { field, fieldName, fieldValue, children, check: false }
}

export async function sampleFilters(): Promise<{ data: FilterOption[] }> {
  await answer()
  return {
    data: [
      { searchName: '类型', searchType: 'CHECKBOX', selectList: kinds.map((kind) => value('kind', kind, kind)) },
      {
        searchName: '状态',
        searchType: 'RADIO',
        selectList: [
          value('state', '进行中', 'open'),
          value('state', '已完成', 'done', [value('kind', '仅年假', '年假'), value('kind', '仅事假', '事假')])
        ]
      },
      {
        searchName: '时间周期',
        searchType: 'RADIO',
        selectList: [value('period', '本周', 'WEEK'), value('period', '本月', 'MONTH')]
      }
    ]
  }
}
