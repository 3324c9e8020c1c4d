/**
 * Names the kinds of workbench cards and types the operations that read and save the choice of
 * cards and fetch the to-dos and meetings shown on them.
 */
export type CardKind = 'TODO' | 'MEETING' | 'CLOCK_IN'

export interface TodoCount {
  /** The kind's key among the work pages. */
  approvalModel: string
  name: string
  number: number
}

interface MeetingBrief {
  id: string
  title: string
  /**
   * Can be 今天, 明天 or 后天 instead of a date; findMeetings replaces these words.
   */
  startDate: string
  startTime: string
  address: string
  useTime: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/user/WorkbenchCardApi/getWorkbenchCard': Get<Nothing, Record<CardKind, boolean>>
    'api/app/user/WorkbenchCardApi/getWorkbenchCardByIsShow': Get<Nothing, { show: CardKind[]; hide: CardKind[] }>
    'api/app/user/WorkbenchCardApi/saveWorkbenchCard': Post<{ cardTypes: CardKind[] }, null>
    'api/app/approval/commonApi/getToDoMatter': Get<Nothing, { children?: TodoCount[]; total: number }>
    'api/app/meeting/meetingApi/getLatelyMeeting': Get<Nothing, { children?: MeetingBrief[]; total: number }>
  }
}
