/*
 * Describes a fault on its way from report to closed ticket, and the operations for each step.
 * Reports and tickets share the facts in `Fault`. A dispatcher assigns or closes reports; the
 * handler of a ticket hands in an assessment, a declaration of parts and a completion, and the
 * first two go through an audit. `Submission` holds what those two have in common, while
 * `AuditItem` and `AuditDecision` treat them alike and tell them apart by `AuditType`.
 */
import type { FilterOption, Filters } from '@/core/filters'
import type { PageData, PageRequest } from '@/core/paging'
import type { Place } from '@/core/points'
import type { MaterialInfo } from '@/shared/materials/materials'

/** What is broken and where: a report tells it, and the ticket that comes of the report. */
export interface Fault extends Place {
  id: string
  title: string
  description: string
  /** Addresses of pictures, joined by commas. */
  image: string
  firstImage: string
  facilitiesName: string
  facilitiesTypeName: string
  scenicSpotName: string
  /** Of devices in the network. */
  ip: string
  merchantName: string
  buildDate: string
  merchantContractName: string
  merchantContractStartTime: string
  merchantContractEndTime: string
  address: string
  createUserName: string
  createTime: string
}

/**
 * A set apart from `TicketStatus`, though NEW, FINISH and CLOSE occur in both, so a value means
 * something only together with its record.
 */
export type FaultReportStatus = 'NEW' | 'ASSIGNED' | 'CLOSE' | 'FINISH'

/**
 * The operation that lists the levels answers ids of this type, so a chosen one can be sent as
 * `matterLevel` unchanged.
 */
export type Level = 'NORMAL' | 'IMPORTANT' | 'EMERGENCY'

/** A report, from which a dispatcher makes a ticket. */
export interface FaultReport extends Fault {
  matterNo: string
  matterStatus: FaultReportStatus
  matterStatusComment: string
  /** Where it comes from: "SYSTEM" reports by itself. */
  matterType: string
  matterTypeName: string
  matterTypeComment: string
  matterLevelComment: string
  phone: string
  assignerName: string
  assignTime: string
}

/**
 * The place may be missing in whole or in part, as `Partial` makes its fields optional.
 */
export interface MatterReport extends Partial<Place> {
  title: string
  phone: string
  description: string
  image: string
  matterLevel: Level
  /**
   * Has to be sent even where there is no facility, then as null; the same goes for
   * `maintenanceLogId`. `scenicSpotId` and `address` may be left out instead.
   */
  facilitiesId: string | null
  maintenanceLogId: string | null
  scenicSpotId?: string
  /**
   * Null is the only value that the type admits; a department is named later, when the report is
   * assigned.
   */
  deptId: null
  address?: string
}

/**
 * Assessment and material each have three values: the step itself, its audit and its failure. A
 * ticket uses this type twice, for its stage and for what is shown, so code that decides what may
 * be done has to read `orderStatus`.
 */
export type TicketStatus =
  | 'NEW'
  | 'ASSESSMENT'
  | 'ASSESSMENT_AUDIT'
  | 'ASSESSMENT_FAIL'
  | 'PROCESSING'
  | 'MATERIAL'
  | 'MATERIAL_AUDIT'
  | 'MATERIAL_FAIL'
  | 'FINISH'
  | 'APPROVAL'
  | 'CLOSE'

/** What the handler has handed in for the audit. */
interface Submission {
  /** Only a declaration can be kept for later, as "TEMPORARY". */
  status: 'NEW' | 'TEMPORARY' | 'APPROVE' | 'REJECT'
  statusComment: string
  /** Why it was rejected. */
  auditMessage?: string
  modifyTime: string
}

/**
 * Its `status` is that of the audit, not of the ticket. The type would admit "TEMPORARY" here as
 * well, since it is shared with the declaration.
 */
export interface Assessment extends Submission {
  assessmentReasonId: string
  assessmentReasonName: string
  assessmentDescription: string
  assessmentUserId: string
  assessmentUserName: string
}

/**
 * The count is `useNum` here but `materialNum` in `DeclarationForm`, so the parts of a stored
 * declaration have to be mapped before they are sent again.
 */
interface DeclaredPart extends MaterialInfo {
  materialId: string
  useNum: number
}

/** The parts that a repair needs, and their cost. */
export interface Declaration extends Submission {
  id: string
  /**
   * A number here, but text in the form that sends it.
   */
  materialAmount: number
  materialDescription: string
  isSettlement: boolean
  settlementMethodId: string
  materialList: DeclaredPart[]
}

/**
 * One step in the course of a ticket. `pass` and `finished` are separate flags, and a step may
 * lack both time and comment.
 */
interface FlowEntry {
  name: string
  avatar: string
  statusName: string
  pass: boolean
  time?: string
  comment?: string
  finished: boolean
}

export interface FaultTicket extends Fault {
  orderNo: string
  /** The stage, which decides what can be done. After a rejection it stays what it was. */
  orderStatus: TicketStatus
  /** What is shown. */
  orderStatusValue: TicketStatus
  orderStatusName: string
  orderStatusComment: string
  orderTypeComment: string
  /** Its source: "SYSTEM" reports by itself. */
  workOrderTypeId: string
  /**
   * From here to `material` the fields are optional, so a page has to cope with a ticket that has
   * no handler, reason, assessment or declaration.
   */
  handleUserId?: string
  handleUserName?: string
  assigner?: { id: string }
  closerName?: string
  reasonId?: string
  reasonName?: string
  handleRemark?: string
  handleImage?: string
  handleImageList?: string[]
  assessment?: Assessment
  material?: Declaration
  processList: FlowEntry[]
  archived: boolean
}

/** What has been changed after it was handed in. */
export interface TicketChange {
  changeTime: string
  content: string
}

/**
 * Sent alike for keeping and for handing in; handing in also says whether materials were used.
 */
export interface Completion {
  workOrderId: string
  handleRemark: string
  handleReason: string
  handleImage: string
}

/**
 * Serves both `saveMaterial` and `submitMaterial`. Handing in also requires `useMaterial: true`,
 * and the type admits no other value there.
 */
export interface DeclarationForm {
  workOrderId: string
  materialAmount: string
  materialDescription: string
  details: { materialId: string; materialNum: number }[]
  isSettlement: boolean
  settlementMethodId: string
}

/**
 * Both values are also stages of a ticket in `TicketStatus`.
 */
export type AuditType = 'ASSESSMENT' | 'MATERIAL'

/** An assessment or a declaration in the lists of the audit. */
export interface AuditItem {
  /** The ticket's. */
  id: string
  /**
   * Needed beside the id: a ticket can have an assessment and a declaration, and the id alone
   * doesn't say which is meant.
   */
  type: AuditType
  typeName: string
  title: string
  orderNo: string
  status: Submission['status']
  auditResult: string
  /**
   * Optional like `materialAmount`, as the reason belongs to an assessment and the amount to a
   * declaration.
   */
  assessmentReasonName?: string
  facilitiesTypeComment: string
  userName: string
  firstImage: string
  orderTypeComment: string
  materialAmount?: number
  sortTime: string
}

/**
 * One verdict and one message for all the tickets in `params`: `{ '12': 'ASSESSMENT', '15':
 * 'MATERIAL' }` with 'NO' rejects both. Being keyed by ticket, it can hold just one type for each,
 * so the assessment and the declaration of the same ticket need separate requests.
 */
export interface AuditDecision {
  auditMessage: string
  ispass: 'YES' | 'NO'
  /** What is decided: type by ticket. */
  params: Record<string, AuditType>
}

/**
 * The shape of the choices for reasons, merchants and settlement methods; levels come with `id`
 * and `name` instead.
 */
interface TextOption {
  text: string
  value: string
}

/**
 * The text has to be given, while the filters may be left out. The audit list doesn't use this
 * type, as it calls its text `searchText`.
 */
type Search = PageRequest & { search: string; params?: Filters }

/**
 * Kept without the ids, which `Closing` adds for sending: records 12 and 15 go out as '12,15'.
 * Reports and tickets are closed with the same fields.
 */
export interface ClosingReason {
  closeReasonId: string
  closeReasonRemark: string
}

/** The ids joined by commas. */
type Closing = ClosingReason & { ids: string }

declare module '@/core/operations' {
  // `saveFinish` and `saveMaterial` aren't wrapped in `Once`, while the two operations that hand
  // the same forms in are.
  interface Operations {
    'api/app/work/matterApi/save': Makes<'api/app/work/matterApi/list', Post<MatterReport, { id: string }>>
    'api/app/work/matterApi/searchParams': Get<Nothing, FilterOption[]>
    'api/app/work/matterApi/list': Get<Search, PageData<FaultReport>>
    'api/app/work/matterApi/get': Get<{ id: string }, FaultReport>
    'api/app/work/workOrderCommonApi/level': Get<Nothing, { id: Level; name: string }[]>

    'api/app/work/matterAssignApi/searchParam': Get<Nothing, FilterOption[]>
    'api/app/work/matterAssignApi/list': Get<Search, PageData<FaultReport>>
    'api/app/work/matterAssignApi/history': Get<Search, PageData<FaultReport>>
    'api/app/work/matterAssignApi/info': Get<{ id: string }, FaultReport>
    'api/app/work/matterAssignApi/merchantList': Get<Nothing, TextOption[]>
    /** `deptId` is a merchant's for "OUTER". */
    'api/app/work/matterAssignApi/assign': Once<Post<{ innerOrOuter: 'INNER' | 'OUTER'; ids: string; deptId: string }, null>>
    'api/app/work/matterAssignApi/close': Once<Post<Closing, null>>
    'api/app/work/workOrderAssignApi/workOrderCloseReason': Get<Nothing, TextOption[]>

    'api/app/work/workOrderHandleNewApi/searchParam': Get<{ type: 'todo' | 'history' }, FilterOption[]>
    'api/app/work/workOrderHandleNewApi/list': Get<Search, PageData<FaultTicket>>
    'api/app/work/workOrderHandleNewApi/history': Get<Search, PageData<FaultTicket>>
    'api/app/work/workOrderHandleNewApi/info': Get<{ id: string }, FaultTicket>
    'api/app/work/workOrderHandleNewApi/processing': Once<Get<{ ids: string }, null>>
    'api/app/work/workOrderHandleNewApi/close': Once<Post<Closing, null>>
    'api/app/work/workOrderHandleNewApi/workOrderUrging': Once<Get<{ id: string; type: AuditType }, null, { msg: string }>>
    'api/app/work/workOrderHandleNewApi/updateRecord': Get<{ workOrderId: string }, TicketChange[]>
    'api/app/work/workOrderHandleNewApi/submitAssessment': Once<
      Post<{ workOrderId: string; assessmentReasonId: string; assessmentDescription: string }, null>
    >
    'api/app/work/workOrderHandleNewApi/saveFinish': Post<Completion, null>
    'api/app/work/workOrderHandleNewApi/submitFinish': Once<Post<Completion & { useMaterial: boolean }, null>>
    'api/app/work/workOrderHandleNewApi/saveMaterial': Post<DeclarationForm, null>
    'api/app/work/workOrderHandleNewApi/submitMaterial': Once<Post<DeclarationForm & { useMaterial: true }, null>>
    'api/app/work/workOrderCommonApi/reason': Get<Nothing, TextOption[]>
    'api/app/work/workOrderCommonApi/settlementMethod': Get<Nothing, TextOption[]>

    'api/app/work/workOrderProgress/searchParam': Get<Nothing, FilterOption[]>
    'api/app/work/workOrderProgress/list': Get<Search, PageData<FaultTicket>>
    'api/app/work/workOrderProgress/info': Get<{ id: string }, FaultTicket>
    'api/app/work/workOrderProgress/archived': Once<Get<{ id: string }, null>>
    'api/app/work/workOrderProgress/batchArchived': Get<Nothing, null>

    'api/app/work/workOrderAuditApi/searchParam': Get<Nothing, FilterOption[]>
    'api/app/work/workOrderAuditApi/list': Get<
      PageRequest & { searchText: string; type: 'NEW' | 'APPROVE' | 'REJECT'; params?: Filters },
      PageData<AuditItem>
    >
    'api/app/work/workOrderAuditApi/get': Get<
      { id: string; type: AuditType },
      FaultTicket & { type: AuditType; typeName: string }
    >
    /** Refuses with the code 301 what has been changed since, `createTime` being when it was. */
    'api/app/work/workOrderAuditApi/auditUpdateInfo': Get<{ createTime: string; id: string; type: AuditType }, null>
    'api/app/work/workOrderAuditApi/audit': Once<Post<AuditDecision, null>>
  }
}
