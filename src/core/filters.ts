/** One filter of a list, as the back end or a page defines it. */
export interface FilterOption {
  searchName?: string
  /** One value at a time, or several. */
  searchType?: 'RADIO' | 'CHECKBOX'
  selectList?: readonly FilterValue[]
}

export interface FilterValue {
  /** The request field that it sets. */
  field?: string
  fieldName?: string
  fieldValue?: string
  /** Finer values, offered once this one is ticked. */
  children?: readonly FilterValue[]
  check?: boolean
}

/** The confirmed values by request field, several joined by commas. */
export type Filters = Record<string, string>
