/*
 * Keeps requisitions for materials in three lists, ordinary, temporary and for spare parts, and
 * answers both applicants and approvers about them. Each list is seeded with examples and goes
 * through kindOf, which joins it to the approval operations that approvalKind makes for it.
 * applicantsPart adds what applicants do: save checks a form, has kind.apply make the application
 * and puts the result at the front of the kind's list. Stored requisitions hold ids and numbers,
 * while detailsOf works out names, units and totals when they are needed. The handler table at the
 * end ties request paths to these functions.
 */
import type { RequisitionForm } from '../../src/areas/faults/materials/api'
import type { ApprovalModel } from '../../src/core/operations'
import type { ApprovalStep } from '../../src/shared/approvals/approvals'
import { approvalKind, earlier, firstApprovers, type Application, type Course } from '../approvals/approvals.ts'
import { Envelope, handlers, Refusal } from '../handlers.ts'
import { hoursAgo, inDays, minuteText } from '../moments.ts'
import { departments, people, personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { found, numberAt, pageOf, records } from '../records.ts'
import { describedOrder, workOrders } from './workOrders.ts'
import { materials, onOffer, unitOf } from './materials.ts'

/** Somebody asks for materials, for themselves or for a colleague. */
export interface Requisition extends Application {
  receiverId: string
  receiveDeptId: string
  receiveDay: string
  /**
   * Matched against the ids in workOrders. Without a match, detailsOf gives an empty workOrderNo.
   */
  workOrderId?: string
  remark: string
  image: string
  lines: RequisitionLine[]
  /**
   * Its presence marks the materials as given out: detailsOf then adds the status 已发放 and
   * handOutStep adds a step.
   */
  handedOut?: { userId: string; time: string }
}

interface RequisitionLine {
  materialId: string
  /**
   * How many were asked for. In what save accepts, this is a whole number of at least 1.
   */
  number: number
  /** How many the applicant really got. */
  handedOutNumber?: number
}

/** Materials by their names, and how many of each. */
type Asked = Record<string, number>

/**
 * Builds a seed from an application already made. Whoever took its first step becomes the
 * receiver, so the steps mustn't be empty.
 */
function requisition(application: Application, day: number, asked: Asked, remark = '', workOrderId?: string): Requisition {
  const { id: receiverId, deptId: receiveDeptId } = personOf(application.steps[0]!.userId)
  // Each name must match a material's name exactly. Otherwise find returns undefined, and reading
  // its id throws while the list is being built.
  const lines = Object.entries(asked).map(([name, number]) => ({
    materialId: materials.find((material) => material.name === name)!.id,
    number
  }))
  return { ...application, receiverId, receiveDeptId, receiveDay: inDays(day), workOrderId, remark, image: '', lines }
}

const granted: Course = [
  ['程建军', 'YES'],
  ['李清', 'YES', '同意领用']
]

/** The same, after the keeper has handed out what was asked for. */
const handedOut = (asked: Requisition, hours: number): Requisition => ({
  ...asked,
  lines: asked.lines.map((line) => ({ ...line, handedOutNumber: line.number })),
  handedOut: { userId: personNamed('崔敏').id, time: minuteText(hoursAgo(hours)) }
})

/** Newest first, as the others. */
const ordinary = records(() => [
  requisition(
    earlier('materialApply', 1, '崔敏', 2.9, [['程建军', 'YES', '同意'], ['李清']]),
    0,
    { 'LED灯管 1.2米': 12, '空气开关 32A': 2, 防水接线盒: 6 },
    '北门岗亭照明整改用，旧灯管已回收。',
    '1'
  ),
  requisition(
    earlier('materialApply', 2, '汪秀英', 6, [['李清']]),
    1,
    { '垃圾袋 大号': 40, '洗手液 5升': 6 },
    '节前补充各公厕'
  ),
  requisition(earlier('materialApply', 3, '郝斌', 52, granted), -2, { '铜芯电缆 2.5平方': 120 }),
  requisition(
    earlier('materialApply', 4, '陆海', 27, [['程建军', 'YES']]),
    -1,
    { 防水接线盒: 8, '空气开关 32A': 3 },
    '东门配电箱改造',
    '1'
  ),
  ...[
    requisition(earlier('materialApply', 5, '孔祥', 75, [['程建军', 'YES']]), -3, { 防水密封圈: 20, '304角阀': 4 }),
    requisition(earlier('materialApply', 6, '任玉兰', 122, [['汪秀英', 'YES']]), -5, { '垃圾袋 大号': 30 }, '花溪广场用'),
    requisition(earlier('materialApply', 7, '陆海', 170, [['程建军', 'YES', '同意']]), -7, { 'LED灯管 1.2米': 10 })
  ].map((asked, index) => handedOut(asked, 70 + 48 * index))
])

const temporary = records(() => [
  requisition(earlier('materialTemporaryApply', 1, '孔祥', 1.2, [['李清']]), 0, { 立杆支架: 4 }, '临时围挡用，三天后归还'),
  handedOut(requisition(earlier('materialTemporaryApply', 2, '陆海', 75, granted), -3, { '工业交换机 8口': 1 }), 72)
])

const spareParts = records(() => [
  requisition(earlier('materialSparePartApply', 1, '陆海', 0.7, [['李清']]), 0, { '读卡模块 RC-20': 1, 水晶头: 10 }, '', '1'),
  requisition(earlier('materialSparePartApply', 2, '白宇', 9, [['李清']]), 0, { 光纤收发器: 2 }, '西线监控掉线，需更换'),
  requisition(earlier('materialSparePartApply', 3, '白宇', 98, granted), -4, { '半球摄像机 400万': 3 })
])

/**
 * Puts the unit right behind the number and 、 between the materials: with 个 as the unit, 2 of
 * 光纤收发器 read 光纤收发器 2个.
 */
const textOf = (lines: { name: string; unit: string; number: number }[]) =>
  lines.map(({ name, number, unit }) => `${name} ${number}${unit}`).join('、')

/**
 * Looks names, prices and units up anew on each call, so a material that is renamed shows its new
 * name in old requisitions too. A material that has been asked for must therefore stay in
 * materials.
 */
function detailsOf(asked: Requisition) {
  const { id, createTime, receiverId, receiveDeptId, receiveDay, workOrderId, remark, image } = asked
  const { name: receiverName, postName: receiverPostName } = personOf(receiverId)
  const materialList = asked.lines.map(({ materialId, number, handedOutNumber }) => {
    const material = found(materials, materialId)
    const { name, code, image, price, materialTypeName, keepingUnitName } = material
    // currentNum repeats the number asked for. handedOutNumber stays undefined until the materials
    // have been given out.
    const quantities = { number, currentNum: number, handedOutNumber }
    return {
      id: materialId,
      materialId,
      name,
      code,
      image,
      price,
      materialTypeName,
      keepingUnitName,
      unit: unitOf(material),
      ...quantities
    }
  })
  const workOrder = workOrders.find((order) => order.id === workOrderId)
  // totalMaterial adds the numbers asked for, whatever their units: the first ordinary seed has
  // 12, 2 and 6, which makes 20. What was handed out doesn't change it. The two status texts are
  // left out entirely while handedOut is missing.
  return {
    receiverId,
    receiverName,
    receiverPostName,
    receiveDeptId,
    receiveDay,
    workOrderId,
    remark,
    image,
    materialList,
    receiveDeptName: departments.find((department) => department.id === receiveDeptId)?.deptName ?? '',
    materialDetail: textOf(materialList),
    totalMaterial: materialList.reduce((sum, { number }) => sum + number, 0),
    applyNo: numberAt('LY', createTime, id),
    workOrderNo: workOrder ? describedOrder(workOrder).orderNo : '',
    ...(asked.handedOut && { statusComment: '已发放', approvalStatusComment: '已发放' })
  }
}

/**
 * Returns the list beside its approval operations. It is the same array that approvalKind
 * receives, so add to it in place and don't replace it.
 */
const kindOf = (
  model: ApprovalModel,
  applications: Requisition[],
  approver?: 'MATERIAL_APPLY' | 'MATERIAL_SPARE_PART_APPLY'
) => ({
  applications,
  ...approvalKind({
    model,
    applications,
    detailsOf,
    subjects: { approver },
    // Only leaderId counts here; the first argument plays no part.
    endsWith: (_, { leaderId }) => leaderId === '1'
  })
})

export const requisitions = {
  ordinary: kindOf('materialApply', ordinary, 'MATERIAL_APPLY'),
  temporary: kindOf('materialTemporaryApply', temporary),
  spareParts: kindOf('materialSparePartApply', spareParts, 'MATERIAL_SPARE_PART_APPLY')
}

/**
 * Taken from the ordinary kind, but the other two have to fit it as well, since applicantsPart
 * accepts all three.
 */
type Kind = (typeof requisitions)['ordinary']

/** What has been asked for a work order, in words. */
export const askedForOrder = (kind: Kind, workOrderId: string) =>
  kind.applications
    .filter((asked) => asked.workOrderId === workOrderId)
    .map((asked) => detailsOf(asked).materialDetail)
    .join('、')

/** Tells the applicant who has handed the materials out, and how many there were. */
export function handOutStep({ handedOut, lines }: Requisition): ApprovalStep[] {
  // An empty list lets callers spread the result without asking first whether anything was handed
  // out.
  if (!handedOut) return []
  const { userId, time } = handedOut
  const { name: userName, avatar } = personOf(userId)
  // A line without a handed-out number counts as 0, not as the number asked for. It is renamed to
  // number because textOf reads that field.
  const given = lines.map(({ materialId, handedOutNumber: number = 0 }) => {
    const material = found(materials, materialId)
    return { name: material.name, unit: unitOf(material), number }
  })
  return [
    { userId, userName, avatar, time, state: 'YES', stateComment: '已发放', stepType: 'COPY_TASK', content: textOf(given) }
  ]
}

/** What those do who need materials. */
function applicantsPart(kind: Kind) {
  const getStartUserList = ({ user }: { user: Person }) => firstApprovers(user).map(userRefOf)

  // All checks come before kind.apply, and the list is changed last, so a refused form leaves no
  // requisition behind.
  function save({ data, user, now }: { data: RequisitionForm; user: Person; now: Date }) {
    const { approver, number, receiverId, receiveDeptId, receiveDay, remark, workOrderId } = data
    // The form maps material ids to counts, so a material can't occur twice. Ids that look like
    // integers come out in ascending order, not in the order they were picked.
    const lines = Object.entries(number).map(([materialId, count]) => ({ materialId, number: count }))
    if (!lines.length) throw new Refusal('请选择物资')
    for (const line of lines) {
      // New lines are checked against what is on offer now, whereas detailsOf looks stored ones up
      // in materials.
      found(onOffer(), line.materialId, '物资不存在')
      // Nothing is converted: 0, -1, 1.5 and the text "2" are all refused.
      if (!Number.isInteger(line.number) || line.number < 1) throw new Refusal('申领数量有误')
    }
    found(people, receiverId, '请选择领用人')
    // Whoever names nobody asks their leader.
    const application = kind.apply(user, approver.length ? approver : [user.leaderId], now)
    // Goes to the front because the list is kept newest first.
    kind.applications.unshift({ ...application, receiverId, receiveDeptId, receiveDay, workOrderId, remark, image: '', lines })
    return null
  }

  const list = ({ data, user }: { data: { pageNumber: string; pageSize: string }; user: Person }) => kind.ownList(data, user)

  function get({ data, user }: { data: { id: string }; user: Person }) {
    const record = kind.ownRecord(data.id, user)
    // Builds a new list instead of pushing onto the record's own, so reading a requisition twice
    // can't add the step twice.
    return { ...record, approvalUserList: [...record.approvalUserList, ...handOutStep(found(kind.applications, data.id))] }
  }

  return { getStartUserList, save, list, get }
}

/**
 * Each part is bound to its own kind, which is how the same functions serve separate lists.
 */
const ordinaryPart = applicantsPart(requisitions.ordinary)
const temporaryPart = applicantsPart(requisitions.temporary)
const sparePart = applicantsPart(requisitions.spareParts)

function workOrderList({ data }: { data: { pageNumber: string; pageSize: string; searchText?: string } }) {
  const { searchText = '' } = data
  // Described first, because the search also looks at orderNo. An empty searchText is contained in
  // any text and so keeps all orders.
  const orders = workOrders
    .map(describedOrder)
    .filter(({ title, orderNo }) => title.includes(searchText) || orderNo.includes(searchText))
  // The rows of the page travel in content, beside a data that is null.
  return new Envelope({ data: null, content: pageOf(orders, data).content })
}

/**
 * Paths can't be derived from the kind: for spare parts the approvers' paths say
 * materialSparePartApi where the applicants' say materialSparePartApplyApi, and the decision has a
 * name of its own.
 */
export const requisitionOperations = handlers({
  'api/app/material/materialApplyApi/getStartUserList': ordinaryPart.getStartUserList,
  'api/app/material/materialApplyApi/save': ordinaryPart.save,
  'api/app/material/materialApplyApi/list': ordinaryPart.list,
  'api/app/material/materialApplyApi/get': ordinaryPart.get,
  'api/app/material/materialApplyApi/workOrderList': workOrderList,
  'api/app/material/materialTemporaryApplyApi/getStartUserList': temporaryPart.getStartUserList,
  'api/app/material/materialTemporaryApplyApi/save': temporaryPart.save,
  'api/app/material/materialTemporaryApplyApi/list': temporaryPart.list,
  'api/app/material/materialTemporaryApplyApi/get': temporaryPart.get,
  'api/app/material/materialTemporaryApplyApi/workOrderList': workOrderList,
  'api/app/material/materialSparePartApplyApi/getStartUserList': sparePart.getStartUserList,
  'api/app/material/materialSparePartApplyApi/save': sparePart.save,
  'api/app/material/materialSparePartApplyApi/list': sparePart.list,
  'api/app/material/materialSparePartApplyApi/get': sparePart.get,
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
