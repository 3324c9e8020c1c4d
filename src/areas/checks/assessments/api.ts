import type { PageData, PageRequest } from '@/core/paging'
import type { UserRef } from '@/shared/people/people'

export interface Scores {
  /** Overall; like the others missing or 0 while nobody has scored. */
  totalScore: number
  leaderScore: number
  userScore: number
}

interface AssessmentHome extends Scores {
  /** Days of the month between which people are assessed. */
  startDay: number
  endDay: number
  modifyTime: string
  /** The user may assess themselves now. */
  isMySelf: boolean
  /** The user has staff to assess, and how many are left. */
  isStaff: boolean
  staffNumber: number
}

interface AssessmentItem {
  id: string
  seq: number
  name: string
}

export interface ItemScore {
  itemId: string
  /** 1 to 10 */
  score: number
}

export interface LoggedScore {
  seq: number
  itemName: string
  score: number
}

export interface AssessmentRow extends Scores {
  id: string
  title: string
  createTime: string
}

export interface AssessmentRecord extends AssessmentRow {
  userName: string
  avatar: string
  leaderLogItemList: LoggedScore[]
  userLogItemList: LoggedScore[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/assessment/workAssessmentLogApi/workAssessmentHome': Get<Nothing, AssessmentHome>
    'api/app/assessment/workAssessmentLogApi/checkItem': Get<Nothing, AssessmentItem[]>
    'api/app/assessment/workAssessmentLogApi/saveMyself': Makes<
      'api/app/assessment/workAssessmentLogApi/list',
      Post<{ userLogItemList: ItemScore[] }, null>
    >
    'api/app/assessment/workAssessmentLogApi/saveStaff': Makes<
      'api/app/assessment/workAssessmentLogApi/list',
      Post<{ userId: string; leaderLogItemList: ItemScore[] }, null>
    >
    'api/app/assessment/workAssessmentLogApi/getUserList': Get<Nothing, UserRef[]>
    'api/app/assessment/workAssessmentLogApi/list': Get<PageRequest & { type: 'MYSELF' | 'STAFF' }, PageData<AssessmentRow>>
    'api/app/assessment/workAssessmentLogApi/get': Get<{ id: string }, AssessmentRecord>
  }
}
