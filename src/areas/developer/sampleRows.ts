import type { PageRequest } from '@/core/paging'

const names = ['王敏', '赵建国', '陈晓芸', '李清', '周立']

/** A back end in the page: `count` rows, a page at a time, after a short wait. */
export function sampleRows(count: number) {
  return async ({ pageNumber, pageSize }: PageRequest, search = '') => {
    await new Promise((resolve) => setTimeout(resolve, 50))
    const rows = Array.from({ length: count }, (_, index) => ({ id: index + 1, name: names[index % 5]! }))
    const found = rows.filter(({ id, name }) => `${name}${id}`.includes(search))
    return { data: { content: found.slice((pageNumber - 1) * pageSize, pageNumber * pageSize) } }
  }
}
