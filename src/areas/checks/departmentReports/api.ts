import type { TreeNode } from '@/components/TreeRows.vue'
import type { PageData, PageRequest } from '@/core/paging'
import type { UserRef } from '@/shared/people/people'

/** From the check itself to the assessor's word on it. */
export type ReportStatus = 'INSPECTING' | 'RECORDED' | 'ASSESSING' | 'ASSESS_SUCCESS' | 'ASSESS_FAIL'

/** Whether a checked department has confirmed that it got the report. */
export type ReceiptStatus = 'UNCONFIRMED' | 'CONFIRMED'

/** One subject of the catalogue with its score: fixed there, typed, or chosen among a few. */
export interface ReviewItemScore {
  reviewItemId: string
  itemName: string
  reviewItemName: string
  scoreType: 'FIXED' | 'UNFIXED' | 'SEGMENT'
  /** Empty where none was typed. */
  score: number | string
  scores?: number[]
}

export interface ReportItem {
  title: string
  logItemScore: ReviewItemScore[]
  deptId: string
  deptName: string
  remark: string
  image: string
}

export interface ReportNode {
  avatar: string
  userName: string
  createTime: string
  status: 'FINISH_INSPECT' | 'SUBMIT_ASSESS' | 'ASSESS_SUCCESS' | 'ASSESS_FAIL' | 'REPORT_RECEIVED'
  statusComment: string
  remark: string
}

export interface CheckReport {
  id: string
  title: string
  code: string
  status: ReportStatus
  statusComment: string
  /** As far as the user's department is concerned. */
  itemStatus?: ReceiptStatus
  itemStatusComment?: string
  /** The user may act as its sender. */
  showButton: boolean
  isAllowUrging: boolean
  createTime: string
  inspectTime: string
  leaders: UserRef[]
  inspectors: UserRef[]
  recorders: UserRef[]
  scenicSpotId: string
  scenicSpotName: string
  items: ReportItem[]
  nodes: ReportNode[]
}

export interface ReportRow extends Pick<CheckReport, 'id' | 'title' | 'code' | 'statusComment'> {
  status: ReportStatus | ReceiptStatus
  inspectUsers: string
  result: string
  time: string
}

export interface ReportToSave {
  /** Missing from one that is new. */
  id?: string
  leaderIds: string[]
  inspectorIds: string[]
  recorderIds: string[]
  scenicSpotId: string
  items: (Pick<ReportItem, 'title' | 'deptId' | 'remark' | 'image'> & {
    logItemScore: Pick<ReviewItemScore, 'reviewItemId' | 'score'>[]
  })[]
  status: ReportStatus
}

/** A subject to check, or a group of them. */
interface CheckSubject {
  id: string
  name: string
  children?: CheckSubject[]
}

export interface FindingToSave {
  checkLogId: string
  itemId: string
  depts: { deptId: string; pass: boolean }[]
  image: string
  remark: string
}

interface Wanted extends PageRequest {
  status?: string
  searchText?: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/inspect/generalDepartmentInspectApi/inspectList': Get<
      Wanted & { type?: 'SEND' | 'ACCEPT'; startDate?: string; endDate?: string },
      PageData<ReportRow>
    >
    'api/app/inspect/generalDepartmentInspectApi/getLogById': Get<{ id: string }, CheckReport>
    /** Makes a report, changes one, or takes it on. */
    'api/app/inspect/generalDepartmentInspectApi/save': Makes<
      'api/app/inspect/generalDepartmentInspectApi/inspectList',
      Once<Post<ReportToSave, { id: string }>>
    >
    'api/app/inspect/generalDepartmentInspectApi/urging': Once<Post<{ id: string }, null>>
    'api/app/inspect/generalDepartmentInspectApi/getReviewItemTree': Get<Nothing, TreeNode[]>
    'api/app/inspect/generalDepartmentInspectApi/getReviewItemDetails': Post<{ reviewItemIds: string[] }, ReviewItemScore[]>
    'api/app/inspect/generalDepartmentInspectAssessApi/assessList': Get<Wanted & { scenicSpotId?: string }, PageData<ReportRow>>
    'api/app/inspect/generalDepartmentInspectAssessApi/assess': Once<
      Post<{ id: string; status: 'ASSESS_SUCCESS' | 'ASSESS_FAIL'; remark: string }, null>
    >
    'api/app/inspect/generalDepartmentInspectReportApi/confirmedList': Get<
      Wanted & { scenicSpotId?: string },
      PageData<ReportRow>
    >
    /** As a checked department sees it. */
    'api/app/inspect/generalDepartmentInspectReportApi/getLogByIdAndCurrentDept': Get<{ id: string }, CheckReport>
    'api/app/inspect/generalDepartmentInspectReportApi/reportReceived': Once<Post<{ id: string }, null>>

    /** Opens a report that holds nobody but these. */
    'api/app/inspect/generalDepartmentCheckLogApi/saveCheck': Makes<
      'api/app/inspect/generalDepartmentInspectApi/inspectList',
      Post<{ leaderIds: string[]; userIds: string[] }, { id: string }>
    >
    'api/app/inspect/generalDepartmentCheckLogApi/checkItem': Get<{ search?: string }, CheckSubject[]>
    /** Adds what was found of one subject to an open report. */
    'api/app/inspect/generalDepartmentCheckLogApi/saveCheckItem': Makes<
      'api/app/inspect/generalDepartmentInspectApi/getLogById',
      Post<FindingToSave, null>
    >
  }
}
