/*
 * Takes work orders from being written to being repaired and handed in for approval. No state is
 * stored on an order: stateOf works it out from handlerId and the newest entry in
 * finishedWorkOrders. A handler first claims an order through processing and then hands it in
 * through finish, and orderFor checks before both steps that the order is the person's and in the
 * right state. The approval itself is left to finishedWorkOrderApprovals.
 */
import type { WorkOrderRecord } from '../../src/shared/tickets/workOrders'
import { firstApprovers, statusOf } from '../approvals/approvals.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, outdated, Refusal } from '../handlers.ts'
import { askedForOrder, requisitions } from './requisitions.ts'
import { momentText } from '../moments.ts'
import { userRefOf, type Person } from '../people/people.ts'
import { found, newId, pageOf } from '../records.ts'
import { finishedWorkOrderApprovals as approvals, finishedWorkOrders } from './finishedWorkOrders.ts'
import { describedOrder, workOrders, type WorkOrder } from './workOrders.ts'

const reasons = ['自然损耗', '供电异常', '人为损坏', '安装不当', '其他']

const statusTexts = { RECEIVING: '待处理', PROCESSING: '处理中', ASSESSING: '待审批', FINISH: '已完成' }

/** How far an order has come. One whose repair was turned down is worked on again. */
function stateOf({ id, handlerId }: WorkOrder): WorkOrderRecord['orderStatus'] {
  // Takes the first match, which is the newest because finish adds at the front. When a refused
  // repair is handed in again, the new application decides and the old one no longer counts.
  const completion = finishedWorkOrders.find(({ workOrderId }) => workOrderId === id)
  const status = completion && statusOf(completion)
  if (status === 'ASSESSING') return status
  if (status === 'APPROVE') return 'FINISH'
  // A completion that gets here is neither waiting nor approved, so the order is back in work even
  // if it has no handlerId.
  return completion || handlerId ? 'PROCESSING' : 'RECEIVING'
}

function shown(order: WorkOrder): WorkOrderRecord {
  const orderStatus = stateOf(order)
  return {
    ...describedOrder(order),
    orderStatus,
    orderStatusComment: statusTexts[orderStatus],
    materialApply: askedForOrder(requisitions.ordinary, order.id) || '无',
    sparePartApply: askedForOrder(requisitions.spareParts, order.id) || '无'
  }
}

/**
 * An order without a handlerId can still have a completion; then the person of that application's
 * first step counts as the handler.
 */
const handlerOf = ({ id, handlerId }: WorkOrder) =>
  handlerId ?? finishedWorkOrders.find(({ workOrderId }) => workOrderId === id)?.steps[0]?.userId

/** Until somebody starts with it an order is for the whole department, or for all handlers where none is named. */
const isFor = (user: Person) => (order: WorkOrder) => {
  const handlerId = handlerOf(order)
  // Once there is a handler, neither the department nor the right to handle orders plays a part.
  if (handlerId) return handlerId === user.id
  return mayUse(user, 'GONGDANCHULI') && (!order.deptId || order.deptId === user.deptId)
}

function orderFor(user: Person, id: string, state: 'RECEIVING' | 'PROCESSING') {
  const order = found(workOrders, id, '工单不存在')
  // The person is checked before the state, so somebody who tries an order that a colleague has
  // taken learns that it is in other hands, not that the page is outdated.
  allow(isFor(user)(order), '该工单由他人处理')
  allow(stateOf(order) === state, outdated)
  return order
}

/** How many orders wait for a step of the person's. */
export const toCarryOut = (user: Person) =>
  workOrders.filter((order) => isFor(user)(order) && ['RECEIVING', 'PROCESSING'].includes(stateOf(order))).length

type Finished = ReturnType<typeof approvals.ownRecord>

/** With what has come of it, step by step. */
const logEntry = (record: Finished) => ({
  ...record,
  processList: record.approvalUserList.map(({ stepType, state, stateComment, userName: name, time }) => ({
    statusName: stepType === 'START' ? '完工交单' : stateComment,
    finished: state !== 'ING',
    name,
    time
  }))
})

export const workOrderOperations = handlers({
  'api/app/work/workOrderApi/save'({ data, user, now }) {
    if (!data.title.trim()) throw new Refusal('工单标题不能为空！')
    workOrders.unshift({ ...data, id: newId(), createUserId: user.id, createTime: momentText(now) })
    return null
  },
  'api/app/work/workOrderApi/list'({ data, user }) {
    const { content, ...totals } = pageOf(
      workOrders.filter(({ createUserId }) => createUserId === user.id),
      data
    )
    return { ...totals, content: content.map(shown) }
  },
  'api/app/work/workOrderApi/get': ({ data }) => shown(found(workOrders, data.id, '工单不存在')),

  'api/app/work/workOrderHandleApi/list'({ data, user }) {
    // Orders awaiting approval stay in this list, while toCarryOut leaves them out because the
    // handler has nothing to do for them.
    const own = workOrders.filter((order) => isFor(user)(order) && stateOf(order) !== 'FINISH')
    const { content, ...totals } = pageOf(own, data)
    return { ...totals, content: content.map(shown) }
  },
  'api/app/work/workOrderHandleApi/processing'({ data, user }) {
    // Setting handlerId is what moves the order from RECEIVING to PROCESSING, so a second attempt
    // to claim it fails in orderFor.
    orderFor(user, data.id, 'RECEIVING').handlerId = user.id
    return null
  },
  'api/app/work/workOrderHandleApi/workOrderReasonList': () => reasons.map((text) => ({ text, value: text })),
  'api/app/work/workOrderHandleApi/getStartUserList': ({ user }) => firstApprovers(user).map(userRefOf),
  'api/app/work/workOrderHandleApi/finish'({ data, user, now }) {
    const { approver, workOrderId, handleReason, handleRemark = '', handleImage } = data
    orderFor(user, workOrderId, 'PROCESSING')
    if (!reasons.includes(handleReason)) throw new Refusal('请选择问题原因！')
    if (!handleImage) throw new Refusal('请上传图片！')
    // The application is made only after the checks above, so a refused form leaves nothing
    // behind. Adding it to the list turns the order's state to ASSESSING.
    const application = approvals.apply(user, approver, now)
    finishedWorkOrders.unshift({ ...application, workOrderId, handleReason, handleRemark, handleImage })
    return null
  },
  'api/app/work/workOrderHandleApi/logList'({ data, user }) {
    const { content, ...totals } = approvals.ownList(data, user)
    // In each entry the START step is called 完工交单 and other steps show their own state; a step
    // counts as finished unless its state is ING.
    return { ...totals, content: content.map(logEntry) }
  },
  'api/app/work/workOrderHandleApi/handleLogView': ({ data, user }) => logEntry(approvals.ownRecord(data.id, user))
})
