import type { Received } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'

/** What is left to learn in all exams together. */
interface ExamHomeCounts {
  errorNumber: number
  noQuestionNumber: number
}

/** The user's answering of one exam. */
export interface ExamRecordRow {
  id: string
  examName: string
  explainContent: string
  questionNumber: number
  answerNumber: number
  /** "NEW" until it is begun. */
  status: string
}

export interface ExamQuestion {
  id: string
  examRecordId: string
  /** Its number in the exam. */
  seq: number
  questionName: string
  type: 'RADIO' | 'CHECKBOX'
  optionVoList: QuestionOption[]
  /** The codes of the right options, as in ABD or in a list of such texts. */
  answer: string | string[]
  /** The same of the options chosen; empty until it is answered. */
  myAnswer: string
  answerType?: 'CORRECT' | 'ERROR'
  answerAnalysis: string
}

/** A question whose options can be chosen until it is answered */
export type AskedQuestion = Received<ExamQuestion>

export interface QuestionOption {
  optionCode: string
  optionContent: string
  choice?: boolean
}

interface ExamResult {
  correctNumber: number
  errorNumber: number
  noQuestionNumber: number
}

/** The questions of all exams that the user has answered wrongly, or not yet. */
export type OwnQuestions = 'MYERROR' | 'MYNOTDONE'
/** The same of one exam. */
export type ExamReview = 'ERROR' | 'NOTDONE'

declare module '@/core/operations' {
  interface Operations {
    'api/app/exam/examRecordApi/getHomePage': Get<Nothing, ExamHomeCounts>
    'api/app/exam/examRecordApi/list': Get<PageRequest, PageData<ExamRecordRow>>
    'api/app/exam/examRecordApi/homePagePenetration': Get<{ type: OwnQuestions }, ExamQuestion[]>
    'api/app/exam/examRecordApi/startAnswer': Get<{ id: string }, ExamQuestion[]>
    'api/app/exam/examRecordApi/continueAnswer': Get<{ id: string }, ExamQuestion[]>
    'api/app/exam/examRecordApi/getQuestionType': Get<{ examRecordId: string; type: ExamReview }, ExamQuestion[]>
    'api/app/exam/examRecordApi/examAnswer': Post<{ id: string; examRecordId: string; myAnswer: string }, ExamQuestion>
    'api/app/exam/examRecordApi/lastQuestion': Get<{ examRecordId: string }, ExamResult>
  }
}
