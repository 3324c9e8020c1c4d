/*
 * Keeps three kinds of requests for materials and joins them to the shared approval process. Each
 * requisition adds to an application who receives what and on which day. Its lines hold only
 * material ids and numbers; names, codes and units are looked up when details are asked for.
 * kindOf hands each list to approvalKind, and the routes at the end point to the handlers that
 * come back.
 */
import { approvalKind, earlier, type Application, type Course } from '../approvals/approvals.ts'
import { handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import { departments, personOf } from '../people/people.ts'
import { found, records } from '../records.ts'
import { numberAt } from '../tickets/matters.ts'
import { workOrders } from '../tickets/workOrders.ts'
import { materials } from './materials.ts'

/** Somebody asks for materials, for themselves or for a colleague. */
export interface Requisition extends Application {
  /**
   * Set by requisition to the user of the application's first step; the department is that
   * person's too.
   */
  receiverId: string
  receiveDeptId: string
  receiveDay: string
  /**
   * An id in workOrders, from which detailsOf makes the readable number. It is left out where no
   * work order is behind the request.
   */
  workOrderId?: string
  remark: string
  image: string
  /**
   * References only: since name and unit are read from materials each time, a change there also
   * shows in older requisitions.
   */
  lines: { materialId: string; number: number }[]
}

/** Materials by their names, and how many of each. */
type Asked = Record<string, number>

/**
 * The application needs at least one step, as the receiver is taken from the first. The day counts
 * from today: 1 is tomorrow, -2 the day before yesterday.
 */
function requisition(application: Application, day: number, asked: Asked, remark = '', workOrderId?: string): Requisition {
  const { id: receiverId, deptId: receiveDeptId } = personOf(application.steps[0]!.userId)
  // Each name must match the stock table to the letter, spaces included. For an unknown one find
  // gives undefined, and reading its id throws.
  const lines = Object.entries(asked).map(([name, number]) => ({
    materialId: materials.find((material) => material.name === name)!.id,
    number
  }))
  return { ...application, receiverId, receiveDeptId, receiveDay: inDays(day), workOrderId, remark, image: '', lines }
}

/**
 * Both approvers have said YES here, the second with a remark. The last entry of each list below
 * shares this array, so a change to it reaches all three.
 */
const granted: Course = [['程建军', 'YES'], ['李清', 'YES', '同意领用']]

/** Newest first, as the others. */
const ordinary = records(() => [
  requisition(
    earlier('materialApply', 1, '崔敏', 2.9, [['程建军', 'YES', '同意'], ['李清']]),
    0,
    { 'LED灯管 1.2米': 12, '空气开关 32A': 2, 防水接线盒: 6 },
    '北门岗亭照明整改用，旧灯管已回收。',
    '1'
  ),
  requisition(earlier('materialApply', 2, '汪秀英', 6, [['李清']]), 1, { '垃圾袋 大号': 40, '洗手液 5升': 6 }, '节前补充各公厕'),
  requisition(earlier('materialApply', 3, '郝斌', 52, granted), -2, { '铜芯电缆 2.5平方': 120 })
])

const temporary = records(() => [
  requisition(earlier('materialTemporaryApply', 1, '孔祥', 1.2, [['李清']]), 0, { 立杆支架: 4 }, '临时围挡用，三天后归还'),
  requisition(earlier('materialTemporaryApply', 2, '陆海', 75, granted), -3, { '工业交换机 8口': 1 })
])

const spareParts = records(() => [
  requisition(earlier('materialSparePartApply', 1, '陆海', 0.7, [['李清']]), 0, { '读卡模块 RC-20': 1, 水晶头: 10 }, '', '1'),
  requisition(earlier('materialSparePartApply', 2, '白宇', 9, [['李清']]), 0, { 光纤收发器: 2 }, '西线监控掉线，需更换'),
  requisition(earlier('materialSparePartApply', 3, '白宇', 98, granted), -4, { '半球摄像机 400万': 3 })
])

function linesOf({ lines }: Requisition) {
  return lines.map(({ materialId, number }) => {
    // Price and stock aren't passed on, so whoever sees a request sees what is asked for but not
    // what it costs.
    const { name, code, image, materialTypeName, keepingUnitName, unit } = found(materials, materialId)
    return { materialId, name, code, image, materialTypeName, keepingUnitName, unit, number }
  })
}

function detailsOf(asked: Requisition) {
  const { id, createTime, receiverId, receiveDeptId, receiveDay, workOrderId, remark, image } = asked
  const { name: receiverName, postName: receiverPostName } = personOf(receiverId)
  const materialList = linesOf(asked)
  // Without a workOrderId no order is found, and the number further down stays empty instead of
  // failing.
  const workOrder = workOrders.find((order) => order.id === workOrderId)
  // For the first ordinary request, materialDetail reads LED灯管 1.2米 12支、空气开关 32A 2个、防水接线盒 6个, and
  // totalMaterial is 12 + 2 + 6 = 20. The sum adds up numbers whatever their units.
  return {
    ...{ receiverId, receiverName, receiverPostName, receiveDeptId, receiveDay, remark, image, materialList },
    receiveDeptName: departments.find((department) => department.id === receiveDeptId)?.deptName ?? '',
    materialDetail: materialList.map(({ name, number, unit }) => `${name} ${number}${unit}`).join('、'),
    totalMaterial: materialList.reduce((sum, { number }) => sum + number, 0),
    applyNo: numberAt('LY', createTime, id),
    workOrderNo: workOrder ? numberAt('GD', workOrder.createTime, workOrder.id) : ''
  }
}

const kindOf = (model: string, name: string, applications: Requisition[], approver?: 'MATERIAL_APPLY' | 'MATERIAL_SPARE_PART_APPLY') =>
  approvalKind({
    ...{ model, name, applications, detailsOf },
    subjects: { approver },
    // Only the person's leaderId decides; the first argument is ignored, so neither the amount nor
    // the kind of material changes the answer.
    endsWith: (_, { leaderId }) => leaderId === '1'
  })

/**
 * The temporary kind names no approver, so its subjects hold undefined where the other two hold a
 * value.
 */
export const requisitions = {
  ordinary: kindOf('materialApply', '领用', ordinary, 'MATERIAL_APPLY'),
  temporary: kindOf('materialTemporaryApply', '临时领用', temporary),
  spareParts: kindOf('materialSparePartApply', '备件', spareParts, 'MATERIAL_SPARE_PART_APPLY')
}

/**
 * Route names don't follow one pattern: temporary requests are decided under materialApplyApproval
 * like ordinary ones, while spare parts have a name of their own. So they are written out and not
 * built from the kind.
 */
export const requisitionOperations = handlers({
  'api/app/approval/materialApplyApi/myTaskList': requisitions.ordinary.myTaskList,
  'api/app/approval/materialApplyApi/get': requisitions.ordinary.get,
  'api/app/approval/materialApplyApi/findNextUsers': requisitions.ordinary.findNextUsers,
  'api/app/approval/materialApplyApi/materialApplyApproval': requisitions.ordinary.decide,
  'api/app/approval/materialTemporaryApplyApi/myTaskList': requisitions.temporary.myTaskList,
  'api/app/approval/materialTemporaryApplyApi/get': requisitions.temporary.get,
  'api/app/approval/materialTemporaryApplyApi/findNextUsers': requisitions.temporary.findNextUsers,
  'api/app/approval/materialTemporaryApplyApi/materialApplyApproval': requisitions.temporary.decide,
  'api/app/approval/materialSparePartApi/myTaskList': requisitions.spareParts.myTaskList,
  'api/app/approval/materialSparePartApi/get': requisitions.spareParts.get,
  'api/app/approval/materialSparePartApi/findNextUsers': requisitions.spareParts.findNextUsers,
  'api/app/approval/materialSparePartApi/materialSparePartApplyApproval': requisitions.spareParts.decide
})
