/** What a page is opened with in the test of all pages. Pages that stand here by no name are opened without a query. */
export const pageQueries: Record<string, Record<string, unknown>> = {}
