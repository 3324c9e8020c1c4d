/*
 * Answers the requests about faults, from dispatching reported matters through repair and audit to
 * archiving. A handler typically checks the user's rights, fetches tickets through ticketFor, has
 * a function of tickets.ts make the change and then tells the people concerned. Those functions
 * throw when a step isn't allowed, so messages are sent after them. Matters and tickets are shared
 * lists whose entries are changed in place. Where several are handled at once, all are checked
 * before the first is changed.
 */
import type { AuditItem, AuditType } from '../../src/areas/faults/tickets/api'
import { ticketStates } from '../../src/areas/faults/tickets/ticketStates.ts'
import { maintenanceTitles } from '../../src/shared/maintenance/maintenance.ts'
import { merchants } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, Envelope, handlers, Refusal } from '../handlers.ts'
import { countOut } from './materials.ts'
import { tell } from '../messages/notices.ts'
import { departments, people, personOf, type Person } from '../people/people.ts'
import { found, pageOf } from '../records.ts'
import { matters, mayDispatch } from './matters.ts'
import { filterOf, matching } from './ticketSearch.ts'
import {
  assess,
  audit,
  auditNames,
  auditors,
  close,
  closeReasons,
  complete,
  declare,
  demandAudit,
  demandClose,
  demandStart,
  dispatch,
  faultReasons,
  handles,
  isAssignee,
  isOver,
  keepCompletion,
  mayAudit,
  reporterOf,
  settlements,
  shown,
  start,
  submissionOf,
  ticketFor,
  tickets,
  type Ticket
} from './tickets.ts'

/**
 * Drops empty pieces: "3,,7," gives 3 and 7, and an empty text gives no ids instead of one empty
 * id.
 */
const idsIn = (ids: string) => ids.split(',').filter(Boolean)

/** All of the tickets, or none: the user is refused before anything is done. */
function togetherFor(user: Person, ids: string, demand: (ticket: Ticket, user: Person) => void) {
  // Fetching already refuses tickets that the user may not read.
  const wanted = idsIn(ids).map((id) => ticketFor(user, id))
  for (const ticket of wanted) demand(ticket, user)
  return wanted
}

function openMatters(ids: string) {
  const wanted = idsIn(ids).map((id) => found(matters, id, '工单不存在'))
  // One matter that has been dealt with refuses the whole selection, so callers can change what
  // they get back without checking again.
  if (wanted.some(({ status }) => status !== 'NEW')) throw new Refusal('已有同事处理')
  return wanted
}

/**
 * Finds who would handle a ticket of this department by trying each person on a makeshift one.
 * This works because handles reads nothing of a ticket but its deptId; the cast would hide it if
 * that changed.
 */
const inDept = (deptId: string) => people.filter((person) => handles(person)({ deptId } as Ticket))

interface Query {
  search?: string
  /**
   * JSON text that maps a field to its ticked values, joined by commas, such as
   * {"orderStatus":"NEW,CLOSE"}.
   */
  params?: string
  pageNumber: string
  pageSize: string
}

/**
 * Searches and filters all tickets that belong, and cuts out the page last, so a match is found
 * whichever page it would be on.
 */
function listOf(query: Query, belongs: (ticket: Ticket) => boolean) {
  // Filters by the state people see, not by the stage: a ticket in stage ASSESSMENT whose
  // assessment was rejected is found under ASSESSMENT_FAIL.
  const rows = matching(tickets.filter(belongs).map(shown), query, (ticket) => ({
    texts: [ticket.orderNo, ticket.title, ticket.facilitiesName],
    values: { orderStatus: ticket.orderStatusValue, facilitiesType: ticket.facilitiesTypeName }
  }))
  return pageOf(rows, query)
}

/**
 * The name serves as both value and label, because rows are compared by the name of their facility
 * type.
 */
const kinds = Object.fromEntries(Object.values(maintenanceTitles).map((name) => [name, name]))
const states = Object.fromEntries(Object.entries(ticketStates).map(([state, [, text]]) => [state, text]))
const byKind = filterOf('设备分类', 'facilitiesType', kinds)
const filters = [filterOf('状态', 'orderStatus', states), byKind]

/**
 * The reporter and the dispatcher have steps too, since dispatch writes one for each. The history
 * therefore also asks whether the person handles the ticket.
 */
const hasPartIn =
  ({ id }: Person) =>
  ({ steps }: Ticket) =>
    steps.some(({ userId }) => userId === id)

const tellReporter = (ticket: Ticket, content: string) =>
  tell(reporterOf(ticket), {
    type: 'WORK_ORDER',
    title: '故障单',
    content: `${shown(ticket).title}${content}`,
    subType: 'WORK_ORDER',
    applyId: ticket.id
  })

function tellAuditors(ticket: Ticket, type: AuditType, user: Person) {
  const told = { type: 'WORK_ORDER', title: '维修审核', subType: 'WORK_ORDER_AUDIT', applyId: ticket.id } as const
  for (const auditor of auditors()) {
    tell(auditor, { ...told, content: `${user.name}提交了${auditNames[type]}，等待您审核：${shown(ticket).title}` })
  }
}

/**
 * One of the two things a ticket can have audited. Within this module the name hides TypeScript's
 * built-in Awaited.
 */
interface Awaited {
  ticket: Ticket
  type: AuditType
}

/**
 * Two pairs for each ticket, whether or not anything was handed in: the 15 seeds give 30. Callers
 * have to filter them by submission.
 */
const submissions = (): Awaited[] =>
  tickets.flatMap((ticket) => (['ASSESSMENT', 'MATERIAL'] as const).map((type) => ({ ticket, type })))

/**
 * A ticket can be completed while its assessment is still NEW, so the status alone doesn't tell
 * that an audit is due.
 */
const isAwaited = ({ ticket, type }: Awaited) => !isOver(ticket) && submissionOf(ticket, type)?.status === 'NEW'

/** Nobody audits what they have handed in themselves. */
const isBy =
  ({ id }: Person) =>
  ({ ticket, type }: Awaited) =>
    submissionOf(ticket, type)?.userId === id

/** The parts of a repair follow once it is settled what is broken. */
const isNext = ({ ticket, type }: Awaited) => type === 'ASSESSMENT' || ticket.assessment?.status !== 'NEW'

const awaitedFrom = (user: Person) =>
  submissions().filter((awaited) => isAwaited(awaited) && isNext(awaited) && !isBy(user)(awaited))

/**
 * Needs a pair whose submission exists, so filter by its status first. The status shown is the
 * submission's, not the ticket's.
 */
function auditItem({ ticket, type }: Awaited): AuditItem {
  const record = shown(ticket)
  const submission = submissionOf(ticket, type)!
  return {
    id: ticket.id,
    type,
    typeName: auditNames[type],
    title: record.title,
    orderNo: record.orderNo,
    status: submission.status,
    auditResult: { NEW: '待审核', TEMPORARY: '', APPROVE: '审核通过', REJECT: '审核不通过' }[submission.status],
    assessmentReasonName: record.assessment?.assessmentReasonName,
    facilitiesTypeComment: record.facilitiesTypeName,
    userName: personOf(submission.userId).name,
    firstImage: record.firstImage,
    orderTypeComment: record.orderTypeComment,
    materialAmount: record.material?.materialAmount,
    sortTime: submission.modifyTime
  }
}

/** How many tickets wait for a step of the person's. */
export const toHandle = (user: Person) =>
  tickets.filter((ticket) => !isOver(ticket) && handles(user)(ticket) && isAssignee(user)(ticket)).length

/**
 * Counts what the audit list of type NEW holds for this user before search and filters, so the two
 * must go on sharing awaitedFrom.
 */
export const toAudit = (user: Person) => (mayAudit(user) ? awaitedFrom(user).length : 0)

export const ticketOperations = handlers({
  'api/app/work/workOrderAssignApi/workOrderCloseReason': () => closeReasons,
  'api/app/work/workOrderCommonApi/reason': () => faultReasons,
  'api/app/work/workOrderCommonApi/settlementMethod': () => settlements,

  'api/app/work/matterAssignApi/assign'({ data: { ids, innerOrOuter, deptId: target }, user, now }) {
    allow(mayDispatch(user))
    // For OUTER the target is a merchant's id, otherwise a department's.
    const merchant = innerOrOuter === 'OUTER' ? found(merchants, target, '请选择部门') : undefined
    // The engineers see to it that a merchant comes.
    const deptId = merchant ? departments.find(({ deptName }) => deptName === '工程维保部')!.id : target
    const crew = inDept(deptId)
    // Checked before any matter is touched, so no ticket goes to a department where nobody can
    // handle it.
    if (!crew.length) throw new Refusal('该部门没有处理故障单的人员')
    for (const matter of openMatters(ids)) {
      const ticket = dispatch(matter, user, now, { deptId, merchantId: merchant?.id })
      // dispatch marks the matter as assigned but only returns the ticket, as the seeds need it;
      // putting it in the list, newest first, is left to the caller.
      tickets.unshift(ticket)
      const told = { type: 'WORK_ORDER', title: '故障单', subType: 'WORK_ORDER', applyId: ticket.id } as const
      for (const person of crew) tell(person, { ...told, content: `${matter.report.title}，已派单给您` })
    }
    return null
  },
  'api/app/work/matterAssignApi/close'({ data: { ids }, user }) {
    allow(mayDispatch(user))
    // No ticket exists yet, so closing a matter writes no step.
    for (const matter of openMatters(ids)) matter.status = 'CLOSE'
    return null
  },

  'api/app/work/workOrderHandleNewApi/searchParam': () => filters,
  'api/app/work/workOrderHandleNewApi/list': ({ data, user }) =>
    listOf(data, (ticket) => handles(user)(ticket) && !isOver(ticket)),
  'api/app/work/workOrderHandleNewApi/history': ({ data, user }) =>
    listOf(data, (ticket) => handles(user)(ticket) && isOver(ticket) && hasPartIn(user)(ticket)),
  'api/app/work/workOrderHandleNewApi/info': ({ data, user }) => shown(ticketFor(user, data.id)),
  'api/app/work/workOrderHandleNewApi/processing'({ data, user, now }) {
    for (const ticket of togetherFor(user, data.ids, demandStart)) start(ticket, user, now)
    return null
  },
  'api/app/work/workOrderHandleNewApi/close'({ data, user, now }) {
    if (!data.closeReasonId) throw new Refusal('请选择关闭原因')
    for (const ticket of togetherFor(user, data.ids, demandClose)) {
      close(ticket, user, now, data.closeReasonId, data.closeReasonRemark)
      tellReporter(ticket, '已关闭')
    }
    return null
  },
  'api/app/work/workOrderHandleNewApi/workOrderUrging'({ data: { id, type }, user }) {
    const ticket = ticketFor(user, id)
    // Urging makes sense only while the submission is undecided and the ticket is still open. It
    // changes nothing on the ticket.
    if (!isAwaited({ ticket, type })) throw new Refusal('已有同事审核')
    tellAuditors(ticket, type, user)
    return new Envelope({ data: null, msg: '催办成功' })
  },
  'api/app/work/workOrderHandleNewApi/updateRecord': ({ data, user }) => ticketFor(user, data.workOrderId).changes,
  'api/app/work/workOrderHandleNewApi/submitAssessment'({ data, user, now }) {
    const ticket = ticketFor(user, data.workOrderId)
    assess(ticket, user, now, data.assessmentReasonId, data.assessmentDescription)
    tellAuditors(ticket, 'ASSESSMENT', user)
    return null
  },
  'api/app/work/workOrderHandleNewApi/saveFinish'({ data, user }) {
    // Keeps what was filled in without finishing the ticket; the same conditions apply as for
    // submitFinish.
    keepCompletion(ticketFor(user, data.workOrderId), user, data)
    return null
  },
  'api/app/work/workOrderHandleNewApi/submitFinish'({ data, user, now }) {
    const ticket = ticketFor(user, data.workOrderId)
    complete(ticket, user, now, data)
    // Has to follow complete, which removes a declaration that is still a draft. Counting earlier
    // would take out parts that were never declared.
    countOut((ticket.declaration?.details ?? []).map(({ materialId, materialNum: number }) => ({ materialId, number })))
    tellReporter(ticket, '已修复')
    return null
  },
  'api/app/work/workOrderHandleNewApi/saveMaterial'({ data, user, now }) {
    // The false keeps it a draft with status TEMPORARY: the stage stays as it is, and no auditor
    // is told.
    declare(ticketFor(user, data.workOrderId), user, now, data, false)
    return null
  },
  'api/app/work/workOrderHandleNewApi/submitMaterial'({ data, user, now }) {
    const ticket = ticketFor(user, data.workOrderId)
    declare(ticket, user, now, data, true)
    tellAuditors(ticket, 'MATERIAL', user)
    return null
  },

  'api/app/work/workOrderProgress/searchParam': () => filters,
  'api/app/work/workOrderProgress/list'({ data, user }) {
    allow(mayUse(user, 'PAIDANGENZONG'))
    return listOf(data, () => true)
  },
  'api/app/work/workOrderProgress/info'({ data, user }) {
    allow(mayUse(user, 'PAIDANGENZONG'))
    return shown(ticketFor(user, data.id))
  },
  'api/app/work/workOrderProgress/archived'({ data, user }) {
    allow(mayUse(user, 'PAIDANGENZONG'))
    const ticket = ticketFor(user, data.id)
    // A ticket that was closed without a repair has the stage CLOSE and is refused here.
    if (ticket.stage !== 'FINISH') throw new Refusal('只能归档已完成的工单')
    if (ticket.archived) throw new Refusal('该工单已归档')
    ticket.archived = true
    return null
  },
  'api/app/work/workOrderProgress/batchArchived'({ user }) {
    allow(mayUse(user, 'PAIDANGENZONG'))
    // Passes over unfinished tickets silently, where archiving a single one refuses them.
    for (const ticket of tickets) if (ticket.stage === 'FINISH') ticket.archived = true
    return null
  },

  'api/app/work/workOrderAuditApi/searchParam': () => [filterOf('审核类型', 'type', auditNames), byKind],
  'api/app/work/workOrderAuditApi/list'({ data, user }) {
    allow(mayAudit(user))
    const decided = submissions().filter(({ ticket, type }) => submissionOf(ticket, type)?.status === data.type)
    // Undecided submissions leave out the user's own and parts whose assessment is still
    // undecided. Decided ones are listed whoever handed them in.
    const items = data.type === 'NEW' ? awaitedFrom(user) : decided
    const rows = matching(items.map(auditItem), { search: data.searchText, params: data.params }, (item) => ({
      texts: [item.title, item.orderNo],
      values: { type: item.type, facilitiesType: item.facilitiesTypeComment }
    }))
    // Sorting in place is harmless, as matching returns a new array. The times are compared as
    // text, latest first.
    return pageOf(
      rows.sort((one, other) => other.sortTime.localeCompare(one.sortTime)),
      data
    )
  },
  'api/app/work/workOrderAuditApi/get'({ data: { id, type }, user }) {
    allow(mayAudit(user))
    return { ...shown(ticketFor(user, id)), type, typeName: auditNames[type] }
  },
  'api/app/work/workOrderAuditApi/auditUpdateInfo'({ data: { id, type, createTime }, user }) {
    allow(mayAudit(user))
    // Despite its name, createTime is compared with the submission's modifyTime. Handing in again
    // sets a new one, which is how a change since the auditor opened it is noticed.
    if (submissionOf(ticketFor(user, id), type)?.modifyTime !== createTime) throw new Refusal('内容已变更', 301)
    return null
  },
  'api/app/work/workOrderAuditApi/audit'({ data: { params, ispass, auditMessage }, user, now }) {
    allow(mayAudit(user))
    const pass = ispass === 'YES'
    // params maps ticket ids to types, so one request can decide only one submission of a ticket.
    const decided = Object.entries(params).map(([id, type]) => ({ ticket: ticketFor(user, id), type }))
    if (!decided.length) throw new Refusal('请选择工单！')
    // A loop of its own for the checks: if the third ticket is refused, the first two mustn't have
    // been decided already.
    for (const { ticket, type } of decided) {
      allow(!isBy(user)({ ticket, type }), '不能审核自己提交的内容')
      demandAudit(ticket, type, pass)
    }
    for (const { ticket, type } of decided) {
      audit(ticket, type, user, now, pass, auditMessage)
      const told = { type: 'WORK_ORDER', title: '维修审核', subType: 'WORK_ORDER', applyId: ticket.id } as const
      const content = `${shown(ticket).title}的${auditNames[type]}${pass ? '已通过' : '未通过'}`
      // audit changes the submission in place, so its userId still names the person who handed it
      // in and now hears the result.
      tell(personOf(submissionOf(ticket, type)!.userId), { ...told, content })
    }
    return null
  }
})
