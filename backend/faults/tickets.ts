import type {
  Assessment,
  AuditType,
  Completion,
  DeclarationForm,
  FaultTicket,
  TicketChange,
  TicketStatus
} from '../../src/areas/faults/tickets/api'
import { ticketStates } from '../../src/areas/faults/tickets/ticketStates.ts'
import { merchants } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, outdated, Refusal } from '../handlers.ts'
import { materials, onOffer } from './materials.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { departments, people, personNamed, personOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, numberAt, records } from '../records.ts'
import { earlierMatter, faultOf, matters, mayDispatch, sources, type Matter } from './matters.ts'

const options = (...texts: string[]) => texts.map((text, index) => ({ text, value: String(index + 1) }))

export const faultReasons = options('硬件损坏', '线路老化', '软件故障', '人为损坏', '自然损耗', '供电异常')
export const closeReasons = options('重复上报', '现场已恢复', '非设备故障', '纳入改造计划')
export const settlements = options('单次结算', '季度结算', '合同内结算')

const textOf = (list: { text: string; value: string }[], value?: string) =>
  list.find((option) => option.value === value)?.text ?? ''

interface Submission {
  status: Assessment['status']
  userId: string
  modifyTime: string
  auditMessage?: string
}

interface Step {
  userId: string
  name: string
  time: string
  pass: boolean
  comment?: string
}

export interface Ticket {
  id: string
  number: string
  matterId: string
  /** Whose staff deal with it, also where a merchant does the repair. */
  deptId: string
  /** The stage. A rejection doesn't change it. */
  stage: TicketStatus
  handlerId?: string
  closerId?: string
  assessment?: Submission & { reasonId: string; description: string }
  declaration?: Submission & Omit<DeclarationForm, 'workOrderId'> & { id: string }
  completion?: Partial<Omit<Completion, 'workOrderId'>>
  steps: Step[]
  changes: TicketChange[]
  archived: boolean
}

const matterOf = ({ matterId }: Ticket) => found(matters, matterId)

export const isOver = ({ stage }: Ticket) => stage === 'FINISH' || stage === 'CLOSE'

/** What people are told: a rejection shows until it has been answered. */
function shownState({ stage, assessment, declaration }: Ticket): TicketStatus {
  if (stage === 'FINISH' || stage === 'CLOSE') return stage
  if (assessment?.status === 'REJECT') return 'ASSESSMENT_FAIL'
  return declaration?.status === 'REJECT' ? 'MATERIAL_FAIL' : stage
}

export const handles = (user: Person) => (ticket: Ticket) => ticket.deptId === user.deptId && mayUse(user, 'GUZHANGDANCHULI')

export const mayAudit = (user: Person) => mayUse(user, 'WEIXIUSHENHE')

/** Whoever has begun goes on with it. */
export const isAssignee = (user: Person) => (ticket: Ticket) =>
  (ticket.handlerId ?? ticket.assessment?.userId ?? user.id) === user.id

const step = (ticket: Ticket, user: Person, now: Date, name: string, comment = '', pass = true) =>
  ticket.steps.push({ userId: user.id, name, time: momentText(now), comment, pass })

/** The back end's side of what the pages offer. */
function demand(ticket: Ticket, user: Person, may: boolean) {
  allow(handles(user)(ticket) && isAssignee(user)(ticket), '该故障单由他人处理')
  allow(may, outdated)
}

const isRejected = (ticket: Ticket) => shownState(ticket).endsWith('_FAIL')

export function dispatch(
  matter: Matter,
  user: Person,
  now: Date,
  { deptId, merchantId }: Pick<Ticket, 'deptId'> & { merchantId?: string },
  id = newId()
): Ticket {
  const time = momentText(now)
  const ticket: Ticket = {
    id,
    number: numberAt('GZ', time, id),
    matterId: matter.id,
    deptId,
    stage: 'NEW',
    steps: [],
    changes: [],
    archived: false
  }
  Object.assign(matter, { status: 'ASSIGNED', assignerId: user.id, assignTime: time })
  const target = merchants.find((merchant) => merchant.id === merchantId)?.name
  step(ticket, personOf(matter.reporterId), new Date(matter.time), '上报故障')
  step(ticket, user, now, '派单', `派给${target ?? departments.find((department) => department.id === deptId)?.deptName}`)
  return ticket
}

export function assess(ticket: Ticket, user: Person, now: Date, reasonId: string, description: string) {
  const { stage, assessment } = ticket
  // Also while the repair is under way, which needn't wait for the audit.
  demand(ticket, user, !isOver(ticket) && (assessment ? assessment.status !== 'APPROVE' : stage === 'NEW'))
  const reason = textOf(faultReasons, reasonId)
  if (!reason) throw new Refusal('请选择故障类型')
  const modifyTime = momentText(now)
  if (assessment) ticket.changes.unshift({ changeTime: modifyTime, content: `${user.name}修改了故障评估：${reason}` })
  ticket.assessment = { status: 'NEW', userId: user.id, modifyTime, reasonId, description }
  // Work that has begun goes on while an assessment is audited again.
  if (stage === 'NEW') ticket.stage = 'ASSESSMENT'
  step(ticket, user, now, '故障评估', reason)
}

const isUntouched = ({ stage }: Ticket) => ['NEW', 'ASSESSMENT', 'ASSESSMENT_AUDIT'].includes(stage)

export const demandStart = (ticket: Ticket, user: Person) => demand(ticket, user, isUntouched(ticket) && !isRejected(ticket))

export function start(ticket: Ticket, user: Person, now: Date) {
  demandStart(ticket, user)
  Object.assign(ticket, { stage: 'PROCESSING', handlerId: user.id })
  step(ticket, user, now, '开始处理')
}

type Parts = Omit<DeclarationForm, 'workOrderId'>

export function declare(ticket: Ticket, user: Person, now: Date, parts: Parts, submitted: boolean) {
  const { stage, declaration } = ticket
  const isDraft = !declaration || declaration.status === 'TEMPORARY'
  demand(
    ticket,
    user,
    submitted ? ['PROCESSING', 'MATERIAL', 'MATERIAL_AUDIT'].includes(stage) : stage === 'PROCESSING' && isDraft
  )
  if (submitted && !parts.details.length) throw new Refusal('请选择物资')
  if (submitted && !(Number(parts.materialAmount) >= 0 && parts.materialAmount !== '')) throw new Refusal('请填写使用配件成本')
  if (parts.details.some(({ materialId, materialNum }) => !onOffer().some(({ id }) => id === materialId) || materialNum < 1)) {
    throw new Refusal('物资不存在或数量有误')
  }
  const modifyTime = momentText(now)
  if (submitted && !isDraft) {
    ticket.changes.unshift({ changeTime: modifyTime, content: `${user.name}修改了费用申报：¥${parts.materialAmount}` })
  }
  const { materialAmount, materialDescription, details, isSettlement, settlementMethodId } = parts
  ticket.declaration = {
    id: declaration?.id ?? newId(),
    status: submitted ? 'NEW' : 'TEMPORARY',
    userId: user.id,
    modifyTime,
    materialAmount,
    materialDescription,
    details,
    isSettlement,
    settlementMethodId
  }
  if (!submitted) return
  ticket.stage = 'MATERIAL'
  step(ticket, user, now, '费用申报', `¥${materialAmount}`)
}

const mayComplete = (ticket: Ticket) =>
  !isRejected(ticket) &&
  (ticket.stage === 'MATERIAL_AUDIT' ||
    (ticket.stage === 'PROCESSING' && (!ticket.declaration || ticket.declaration.status === 'TEMPORARY')))

export function complete(ticket: Ticket, user: Person, now: Date, { handleReason, handleRemark, handleImage }: Completion) {
  demand(ticket, user, mayComplete(ticket))
  if (!textOf(faultReasons, handleReason)) throw new Refusal('请选择故障类型')
  ticket.completion = { handleReason, handleRemark, handleImage }
  // Parts that were never declared have not been used.
  if (ticket.declaration?.status === 'TEMPORARY') ticket.declaration = undefined
  ticket.stage = 'FINISH'
  matterOf(ticket).status = 'FINISH'
  step(ticket, user, now, '完工交单', handleRemark)
}

export function keepCompletion(ticket: Ticket, user: Person, { handleReason, handleRemark, handleImage }: Completion) {
  demand(ticket, user, mayComplete(ticket))
  ticket.completion = { handleReason, handleRemark, handleImage }
}

export const demandClose = (ticket: Ticket, user: Person) => demand(ticket, user, isUntouched(ticket) || isRejected(ticket))

export function close(ticket: Ticket, user: Person, now: Date, reasonId: string, remark: string) {
  demandClose(ticket, user)
  Object.assign(ticket, { stage: 'CLOSE', closerId: user.id })
  matterOf(ticket).status = 'CLOSE'
  step(ticket, user, now, '关闭', [textOf(closeReasons, reasonId), remark].filter(Boolean).join('：'))
}

/** What has been handed in for the audit. */
export const submissionOf = (ticket: Ticket, type: AuditType) =>
  type === 'ASSESSMENT' ? ticket.assessment : ticket.declaration

export const auditNames: Record<AuditType, string> = { ASSESSMENT: '故障评估', MATERIAL: '费用申报' }

/** What is to be decided on. What was rejected can still be passed. */
export function demandAudit(ticket: Ticket, type: AuditType, pass: boolean) {
  const submission = submissionOf(ticket, type)
  allow(!isOver(ticket), outdated)
  if (submission?.status === 'NEW' || (pass && submission?.status === 'REJECT')) return submission
  throw new Refusal(submission?.status === 'TEMPORARY' ? outdated : '已有同事审核')
}

export function audit(ticket: Ticket, type: AuditType, user: Person, now: Date, pass: boolean, message: string) {
  const submission = demandAudit(ticket, type, pass)
  Object.assign(submission, { status: pass ? 'APPROVE' : 'REJECT', auditMessage: pass ? undefined : message })
  if (pass && ticket.stage === type) ticket.stage = `${type}_AUDIT`
  step(ticket, user, now, `${auditNames[type]}审核`, message, pass)
}

const submissionTexts = { NEW: '待审核', TEMPORARY: '暂存', APPROVE: '审核通过', REJECT: '审核不通过' }

function verdictOf({ status, auditMessage, modifyTime }: Submission) {
  return { status, statusComment: submissionTexts[status], auditMessage, modifyTime }
}

function partsOf({ details }: Parts) {
  return details.flatMap(({ materialId, materialNum }) => {
    const material = materials.find(({ id }) => id === materialId)
    if (!material) return []
    const { name, code, image, materialTypeName, keepingUnitName } = material
    return { materialId, name, code, image, materialTypeName, keepingUnitName, useNum: materialNum }
  })
}

export function shown(ticket: Ticket): FaultTicket {
  const { id, number, stage, handlerId, closerId, assessment, declaration, completion, archived } = ticket
  const matter = matterOf(ticket)
  const state = shownState(ticket)
  const awaited = (['ASSESSMENT', 'MATERIAL'] as const).filter((type) => submissionOf(ticket, type)?.status === 'NEW')
  return {
    id,
    ...faultOf(matter),
    orderNo: number,
    orderStatus: stage,
    orderStatusValue: state,
    orderStatusName: ticketStates[state][1],
    orderStatusComment: ticketStates[state][1],
    orderTypeComment: sources[matter.source],
    workOrderTypeId: matter.source,
    handleUserId: handlerId,
    handleUserName: handlerId && personOf(handlerId).name,
    closerName: closerId && personOf(closerId).name,
    reasonId: completion?.handleReason,
    reasonName: textOf(faultReasons, completion?.handleReason),
    handleRemark: completion?.handleRemark,
    handleImage: completion?.handleImage,
    handleImageList: completion?.handleImage?.split(',').filter(Boolean),
    assessment: assessment && {
      ...verdictOf(assessment),
      assessmentReasonId: assessment.reasonId,
      assessmentReasonName: textOf(faultReasons, assessment.reasonId),
      assessmentDescription: assessment.description,
      assessmentUserId: assessment.userId,
      assessmentUserName: personOf(assessment.userId).name
    },
    material: declaration && {
      ...verdictOf(declaration),
      id: declaration.id,
      materialAmount: Number(declaration.materialAmount),
      materialDescription: declaration.materialDescription,
      isSettlement: declaration.isSettlement,
      settlementMethodId: declaration.settlementMethodId,
      materialList: partsOf(declaration)
    },
    processList: [
      ...ticket.steps.map(({ userId, name, time, comment, pass }) => {
        const { name: userName, avatar } = personOf(userId)
        return { name: userName, avatar, statusName: name, pass, time, comment, finished: true }
      }),
      ...(isOver(ticket) ? [] : awaited).map((type) => ({
        name: '维修审核',
        avatar: '',
        statusName: `${auditNames[type]}审核`,
        pass: false,
        finished: false
      }))
    ],
    archived
  }
}

/** What became of a ticket: who did what, from its dispatch on. */
type Course = ((ticket: Ticket, now: Date) => void)[]

const by = (name: string) => {
  const user = personNamed(name)
  return {
    assess: (reason: string, description: string) => (ticket: Ticket, now: Date) =>
      assess(ticket, user, now, faultReasons.find(({ text }) => text === reason)!.value, description),
    start: (ticket: Ticket, now: Date) => start(ticket, user, now),
    declare:
      (amount: number, description: string, ...parts: [name: string, number: number][]) =>
      (ticket: Ticket, now: Date) => {
        const details = parts.map(([part, materialNum]) => ({
          materialId: materials.find(({ name }) => name === part)!.id,
          materialNum
        }))
        const cost = { materialAmount: `${amount}`, isSettlement: false, settlementMethodId: '' }
        declare(ticket, user, now, { ...cost, materialDescription: description, details }, true)
      },
    pass: (type: AuditType) => (ticket: Ticket, now: Date) => audit(ticket, type, user, now, true, ''),
    reject: (type: AuditType, message: string) => (ticket: Ticket, now: Date) => audit(ticket, type, user, now, false, message),
    complete: (handleRemark: string) => (ticket: Ticket, now: Date) =>
      complete(ticket, user, now, {
        workOrderId: ticket.id,
        handleRemark,
        handleReason: ticket.assessment?.reasonId ?? '1',
        handleImage: photosAt(800 + Number(ticket.id), 2)
      }),
    close: (remark: string) => (ticket: Ticket, now: Date) => close(ticket, user, now, '2', remark)
  }
}

const manager = by('李清')
const engineer = by('程建军')
const electrician = by('陆海')
const networker = by('白宇')
const plumber = by('孔祥')

const wornOut = [
  manager.assess('硬件损坏', '读卡器进水，主板氧化，需更换读卡模块并重做防水。'),
  engineer.pass('ASSESSMENT'),
  manager.start
]
const cardReader = manager.declare(320, '更换读卡模块，外壳重新打胶。', ['读卡模块 RC-20', 1], ['防水密封圈', 2])

type Seed = [dept: string, facility: string, title: string, description: string, reporter: string, course?: Course]

const seeds: Seed[] = [
  [
    '安保部',
    '北门3号闸机',
    '读卡失灵',
    '刷卡无反应，游客在外排队。',
    '王敏',
    [...wornOut, cardReader, engineer.pass('MATERIAL')]
  ],
  ['安保部', '北门停车场道闸', '不抬杆', '早高峰时道闸不抬杆，人工放行。', '赵建国'],
  [
    '安保部',
    '北门1号枪机',
    '画面模糊',
    '镜头起雾，看不清车牌。',
    '谢琳',
    [manager.assess('自然损耗', '镜头密封老化，需更换。')]
  ],
  [
    '安保部',
    '南门1号闸机',
    '离线',
    '闸机屏幕显示网络断开。',
    '董燕',
    [manager.assess('供电异常', '疑似交换机掉电'), engineer.pass('ASSESSMENT')]
  ],
  [
    '安保部',
    '南门2号球机',
    '无法转动',
    '云台转到一半卡住。',
    '谢琳',
    [manager.assess('硬件损坏', '云台电机损坏'), engineer.reject('ASSESSMENT', '请补充现场照片和检测数据')]
  ],
  ['安保部', '云湖码头1号闸机', '闸门不关', '闸门常开，需人工值守。', '韩磊', [manager.start]],
  [
    '安保部',
    '花溪广场2号枪机',
    '频繁掉线',
    '每小时掉线数次。',
    '董燕',
    [
      manager.start,
      manager.declare(428, '更换电源并加装防雷模块。', ['监控电源 12V', 1], ['防雷模块', 1], ['超六类网线', 20]),
      engineer.reject('MATERIAL', '网线用量过大，请核实')
    ]
  ],
  [
    '安保部',
    '观景台1号球机',
    '夜视失效',
    '夜间画面全黑。',
    '谢琳',
    [manager.start, manager.declare(320, '红外灯板损坏，整机更换。', ['半球摄像机 400万', 1])]
  ],
  ['工程维保部', '北门游客中心配电箱', '跳闸', '大厅照明断电，合闸后又跳。', '顾晓燕'],
  [
    '工程维保部',
    '综合办公楼无线AP',
    '信号弱',
    '二楼会议室连不上网络。',
    '林静',
    [networker.assess('软件故障', '固件版本过旧，信道冲突。')]
  ],
  [
    '工程维保部',
    '云岭索道下站水泵',
    '异响',
    '水泵运行时有金属摩擦声。',
    '康胜利',
    [plumber.start, plumber.declare(260, '轴承磨损，更换密封圈和角阀。', ['防水密封圈', 4], ['304角阀', 2])]
  ],
  [
    '工程维保部',
    '北门游客中心洗手台',
    '水龙头不出水',
    '感应龙头无反应。',
    '龙梅',
    [plumber.assess('硬件损坏', '感应器失灵'), engineer.pass('ASSESSMENT')]
  ],
  [
    '工程维保部',
    '北门1号路灯',
    '闪烁',
    '入夜后忽明忽暗。',
    '王敏',
    [electrician.start, electrician.complete('更换灯管并紧固接线。')]
  ],
  [
    '安保部',
    '北门2号闸机',
    '读卡慢',
    '刷卡后要等五秒。',
    '王敏',
    [...wornOut, cardReader, engineer.pass('MATERIAL'), manager.complete('已更换读卡模块，测试100次正常。')]
  ],
  ['安保部', '云湖码头2号球机', '画面抖动', '大风时画面抖动。', '董燕', [manager.close('现场已紧固')]]
]

/** Newest first. The reports they come from follow those that are still to be dispatched. */
export const tickets = records(() =>
  seeds.map(([dept, facility, title, description, reporter, course = []], index) => {
    const hours = 20 + 9 * index
    const id = newId()
    const matter = earlierMatter(`1${id.padStart(2, '0')}`, { facility, title, description, reporter }, hours)
    matters.push(matter)
    const { id: deptId } = departments.find(({ deptName }) => deptName === dept)!
    const ticket = dispatch(matter, personNamed('程建军'), hoursAgo(hours - 1), { deptId }, id)
    course.forEach((happen, place) => happen(ticket, hoursAgo(hours - 2 - 1.5 * place)))
    return ticket
  })
)

/** Whoever works on it, reported, dispatches or audits may read it. */
export function ticketFor(user: Person, id: string): Ticket {
  const ticket = found(tickets, id, '故障单不存在')
  allow(ticket.deptId === user.deptId || matterOf(ticket).reporterId === user.id || mayDispatch(user) || mayAudit(user))
  return ticket
}

export const reporterOf = (ticket: Ticket) => personOf(matterOf(ticket).reporterId)
export const auditors = () => people.filter(mayAudit)
