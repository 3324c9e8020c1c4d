/** One filter of a list, as the back end defines it. */
export interface FilterOption {
  searchName: string
  /** One value at a time, or several. */
  searchType: 'RADIO' | 'CHECKBOX'
  selectList: FilterValue[]
}

export interface FilterValue {
  /** The request field that it sets. */
  field: string
  fieldName: string
  fieldValue: string
  /** Finer values, offered once this one is ticked. */
  children: FilterValue[]
  check: boolean
}

/** The confirmed values by request field, several joined by commas. */
export type Filters = Record<string, string>

/** A period of the user's own; empty texts where no date was chosen, nothing at all where none is on offer. */
export type FilterPeriod = { startTime?: string; endTime?: string }
