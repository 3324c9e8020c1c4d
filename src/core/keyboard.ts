import { watch } from 'vue'
import { showAccessoryBar, shrinkAboveKeyboard } from '@/platform/keyboard'
import { topPage } from '@/platform/pages'

/** Pages that shrink above the soft keyboard, so that what stands at their end stays in sight. */
const shrinking = new Set([
  'pages/index/workList/apply/reClockIn/reClockIn',
  'pages/index/workList/approval/maintain/maintainIndex',
  'pages/index/workList/changeShift/addChangeShift/addChangeShift',
  'pages/index/workList/inspection/addInspection/addInspection',
  'pages/index/workList/leave/submitLeave/submitLeave',
  'pages/index/workList/maintenance/addPoint/addPoint',
  'pages/index/workList/patrolRoad/addPointInfo',
  'pages/index/workList/patrolRoad/addDot',
  'pages/index/workList/point/addPoint/addPoint',
  'pages/index/workList/polling/repairs/addRepairs/addRepairs',
  'pages/index/workList/workOrder/addWorkOrder/workOrder/workOrder',
  'pages/index/workList/workOrder/receiving/recordList/recordList',
  'pages/index/workList/workOrder/receiving/recordList/disposeList',
  'pages/index/workList/workOrder/sendOrders/recordlist/recordlist',
  'pages/index/workList/workOrder/trouble/troubleIndex',
  'pages/index/workList/workOrder/trouble/assessFault',
  'pages/index/workList/workOrder/trouble/toDeal',
  'pages/index/workList/workOrder/trouble/troubleRecordList',
  'pages/mine/mineList/feedback/addFeedback/addFeedback',
  'pages/mine/mineList/info/infoList/user/user',
  'pages/login/login',
  'pages/addressList/userInfo/chat/chat',
  'pages/addressList/groupChat'
])

/** Pages with fields of their own above the keyboard, where the iPhone's bar would be in the way. */
const withoutAccessoryBar = new Set([
  'pages/index/workList/departExam/detail/examScore',
  'pages/index/workList/rectificationNotice/details/noticeDetail',
  'pages/index/workList/rectificationNotice/component/submitReply',
  'pages/mine/mineList/info/infoList/user/user',
  'pages/addressList/groupChat'
])

export function followKeyboardOptions() {
  const path = () => topPage.value?.path ?? ''
  watch(() => shrinking.has(path()), shrinkAboveKeyboard, { immediate: true })
  watch(() => !withoutAccessoryBar.has(path()), showAccessoryBar, { immediate: true })
}
