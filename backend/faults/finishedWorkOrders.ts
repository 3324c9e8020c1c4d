/*
 * Holds the reports that a work order has been carried out and puts them through approval. Each
 * entry is an application that also carries the order's id and an account of the repair, and
 * approvalKind turns the list into the operations at the end. Several entries may belong to one
 * order, and whoever looks up the first match relies on the newest standing in front.
 */
import { readDate } from '../../src/core/dates.ts'
import { approvalKind, earlier, type Application, type Course } from '../approvals/approvals.ts'
import { handlers } from '../handlers.ts'
import { personOf } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, records } from '../records.ts'
import { describedOrder, workOrders } from './workOrders.ts'

/** Somebody has done what a work order asked for, and says how. */
interface FinishedWorkOrder extends Application {
  /**
   * Must name an order in workOrders, since detailsOf looks it up there.
   */
  workOrderId: string
  handleReason: string
  handleRemark: string
  handleImage: string
}

const approved: Course = [
  ['程建军', 'YES'],
  ['李清', 'YES', '已现场查看，修得不错']
]

/** Newest first. */
export const finishedWorkOrders = records((): FinishedWorkOrder[] => [
  {
    ...earlier('workOrder', 1, '陆海', 1.3, [['程建军', 'YES', '同意'], ['李清']]),
    workOrderId: '1',
    handleReason: '供电异常',
    handleRemark: '显示屏已装好并接入监控网络，画面正常。',
    handleImage: photosAt(870, 2)
  },
  {
    ...earlier('workOrder', 2, '孔祥', 2.6, [['李清']]),
    workOrderId: '2',
    handleReason: '自然损耗',
    handleRemark: '打磨除锈后刷了两遍防锈漆。',
    handleImage: photosAt(874, 1)
  },
  {
    ...earlier('workOrder', 3, '郝斌', 20, approved),
    workOrderId: '3',
    handleReason: '自然损耗',
    handleRemark: '',
    handleImage: ''
  }
])

function durationOf(from: string, to: string): string {
  // Rounding comes before the split, so the minutes part stays below 60: 125 minutes give 2小时5分.
  // Long spans are not turned into days, so two days read 48小时0分.
  const minutes = Math.round((readDate(to).getTime() - readDate(from).getTime()) / 60_000)
  return `${Math.floor(minutes / 60)}小时${minutes % 60}分`
}

export const finishedWorkOrderApprovals = approvalKind({
  model: 'workOrder',
  applications: finishedWorkOrders,
  detailsOf({ id, workOrderId, createTime: finishTime, handleReason, handleRemark, handleImage }, { name: finishUserName }) {
    const order = found(workOrders, workOrderId)
    // Order and application both have a createTime. The application's is renamed finishTime and
    // the order's is taken out here, so useTime can run from one to the other. The application's
    // id follows the spread and so wins over one from the order.
    const { createTime, ...described } = describedOrder(order)
    return {
      ...described,
      id,
      createTime,
      createUserPostName: personOf(order.createUserId).postName,
      finishUserName,
      finishTime,
      handleReason,
      handleRemark,
      handleImage,
      useTime: durationOf(createTime, finishTime)
    }
  },
  endsWith: (_, { leaderId }) => leaderId === '1'
})

export const finishedWorkOrderOperations = handlers({
  'api/app/approval/workOrderApi/myTaskList': finishedWorkOrderApprovals.myTaskList,
  'api/app/approval/workOrderApi/get': finishedWorkOrderApprovals.get,
  'api/app/approval/workOrderApi/findNextUsers': finishedWorkOrderApprovals.findNextUsers,
  'api/app/approval/workOrderApi/workOrderApproval': finishedWorkOrderApprovals.decide
})
