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

/** The records of one day, as lists that go back day by day bring them. */
export interface DayOf<Row> {
  date: string
  week: string
  children: Row[]
}
