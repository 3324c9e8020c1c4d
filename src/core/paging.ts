export interface PageRequest {
  /** Counted from 1. */
  pageNumber: number
  pageSize: number
}

export interface PageData<Row> {
  content: Row[]
  totalPages?: number
  totalElements?: number
}
