/** What a page is opened with in the test of all pages. Pages that stand here by no name are opened without a query. */
export const pageQueries: Record<string, Record<string, unknown>> = {
  'pages/index/workList/approval/leave/details': { id: '3', taskId: 'leave-3-2' },
  'pages/index/workList/approval/change/details': { id: '1', taskId: 'change-1-2' },
  'pages/index/workList/changeShift/details/details': { id: '1' },
  'pages/index/workList/leave/details/details': { id: '1' },
  'pages/index/workList/news/classify/classify': { id: '2' },
  'pages/index/workList/news/details/details': { id: '2' },
  'pages/index/workList/stats/attendance/detailsMap': { id: 'sign1', type: 'SIGNLOG' },
  'pages/index/workList/stats/news/details/details': { id: '2' },
  'pages/index/workList/stats/news/index/singleRecord': { type: 'comment', title: '评论详情 21次' },
  'pages/index/workList/stats/signIn/details/details1': { id: 'sign1' },
  'pages/index/workList/stats/signIn/location/location': { id: 'sign1', clickType: 'SIGNLOG' },
  'pages/index/workList/trainLab/trainLabFinish': { id: '1-6' },
  'pages/index/workList/trainLab/trainLabList': { id: '1-6', status: 'DOING' },
  'pages/pageCommon/addSuccess/addSuccess': { id: '1', result: 'ABNORMAL', data: { id: '1', logItemList: [] } },
  'pages/pageCommon/richText/richText': { title: '上下班打卡介绍', code: 'DAKA' },
  'pages/pageCommon/showUserList/showUserList': { userList: [{ id: '1', name: '沈致远', avatar: '', postName: '总经理' }] }
}
