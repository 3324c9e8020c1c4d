import type { Makes, Post } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'

/** A doubt waits for its answer, and the department receives the sheet in the end. */
export type SheetStatus = 'PUBLISHED' | 'TO_BE_ANSWERED' | 'RECEIVED'

export interface SheetRow {
  id: string
  title: string
  code: string
  status: SheetStatus
  statusComment: string
  createUserName: string
  score: number
  createTime: string
}

export interface Words {
  avatar: string
  createUserName: string
  createTime: string
  content: string
  image: string
  images: string[]
}

/** What somebody of the department doubts, or that it has accepted its score. */
export interface SheetDoubt extends Words {
  id: string
  name: string
  isAccept: boolean
  messages: Words[]
}

export interface ScoreSheet extends SheetRow {
  deptName: string
  deptMemberNumber: number
  inspectDeduction: number
  complaintDeduction: number
  rectificationDeduction: number
  otherDeduction: number
  subtotalDeduction: number
  bonusPoint: number
  totalDeduction: number
  /** The user may accept it for the department. */
  isManager: boolean
  replies: SheetDoubt[]
}

export interface SheetLists {
  /** The user sends score sheets, and so has the first two lists; everybody else has the third. */
  show: boolean
  send: PageData<SheetRow>
  accept: PageData<SheetRow>
  normal: PageData<SheetRow>
}

type Says<About> = Makes<
  'api/app/inspect/departmentQualityAssessmentScoreApi/getAssessmentScore',
  Post<About & { content: string; image: string }, null>
>

declare module '@/core/operations' {
  interface Operations {
    'api/app/inspect/departmentQualityAssessmentScoreApi/list': Get<
      PageRequest & { replyStatus?: string; keyWord?: string; startTime?: string; endTime?: string },
      SheetLists
    >
    'api/app/inspect/departmentQualityAssessmentScoreApi/getAssessmentScore': Get<{ id: string }, ScoreSheet>
    'api/app/inspect/departmentQualityAssessmentScoreApi/accept': Once<Get<{ id: string }, null>>
    'api/app/inspect/departmentQualityAssessmentScoreApi/reply': Says<{ assessmentScoreId: string }>
    'api/app/inspect/departmentQualityAssessmentScoreApi/replyMessage': Says<{ replyId: string }>
  }
}
