export interface PageRequest {
  /** Counted from 1. */
  pageNumber: number
  pageSize: number
}

export const firstPage: PageRequest = { pageNumber: 1, pageSize: 10 }

export interface PageData<Row> {
  content: Row[]
  totalPages?: number
  totalElements?: number
}

/** With fewer rows a page is the last, where the back end doesn't say how many there are. */
const fullPage = 10

export const isLastPage = (rows: readonly unknown[], { pageNumber, pageSize }: PageRequest, totalPages?: number) =>
  !rows.length || (totalPages === undefined ? rows.length < Math.min(pageSize, fullPage) : pageNumber >= totalPages)

/** The records of one day, as lists that go back day by day bring them. */
export interface DayOf<Row> {
  date: string
  week: string
  children: Row[]
}
