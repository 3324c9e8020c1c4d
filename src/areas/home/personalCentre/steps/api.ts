import type { PageData, PageRequest } from '@/core/paging'

/** What the user has walked at work on one day. */
export interface StepDay {
  week: string
  weekDate: string
  workSteps: number
  kilometre: number
}

export interface StepSummary {
  name: string
  postName: string
  avatar: string
  /** Today's, as the back end counts them. */
  workSteps: number
  /** What the phone had counted when work began. */
  initSteps: number
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/user/myCenterApi/todayStepsList': Get<PageRequest, PageData<StepDay>>
    'api/app/user/myCenterApi/todayStepsUserInfo': Get<{ todaySteps: number }, StepSummary>
  }
}
