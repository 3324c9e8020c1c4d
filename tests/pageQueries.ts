/** What a page is opened with in the test of all pages. Pages that stand here by no name are opened without a query. */
export const pageQueries: Record<string, Record<string, unknown>> = {
  'pages/index/workList/approval/leave/details': { id: '3', taskId: 'leave-3-2' },
  'pages/index/workList/approval/change/details': { id: '1', taskId: 'change-1-2' }
}
