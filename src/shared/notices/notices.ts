import type { PageData, PageRequest } from '@/core/paging'

/** The channels, and what the notices of each are about: that decides which page a notice leads to. */
export interface NoticeSubjects {
  SYSTEM: 'STUDY' | ''
  WORK:
    | 'securityEvent'
    | 'WORK_ORDER'
    | 'CLOCK_IN'
    | 'SIGN'
    | 'STUDY'
    | 'LEAVE'
    | 'MY_LEAVE'
    | 'CHANGE'
    | 'MY_CHANGE'
    | 'MEETING'
    | 'MATERIAL_APPLY'
    | 'MATERIAL_SPARE_PART_APPLY'
    | 'CHAT_AUTHORITY'
    | 'MY_SCHEDULING'
    | 'NOTICE'
    | 'DEPT_ASSESSMENT_SCORE'
    | 'DEPT_ASSESSMENT_SCORE_MANAGER'
    | 'OFFLINE'
    | 'SYSTEM'
    | 'REPAIR_CHECK'
    | 'HANDOVER'
    | 'REPORT'
    | 'SECURITYEVENTTASK'
    | 'PATROL_TASK'
    | 'ASSESS'
    | 'INSPECT'
    | 'ADMIN'
    | 'INSPECT_DETAILS'
  WORK_ORDER: 'WORK_ORDER_AUDIT' | 'PATROL_TASK' | 'WORK_ORDER'
  NOTICE: ''
  EARLYWARN: ''
}

export type NoticeChannel = keyof NoticeSubjects

export interface WorkNotice {
  title: string
  content: string
  /** YYYY-MM-DD HH:MM:SS */
  date: string
  subType: NoticeSubjects[NoticeChannel]
  /** The record it is about, empty where it names none. */
  applyId: string
}

interface ToBeRead {
  type: NoticeChannel | 'CUSTOMER_SERVICE' | 'USER'
  /** Whose conversation, for USER. */
  userId?: string
  groupId?: string
  /** Only these messages of it. */
  messageId?: readonly string[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/system/message/getNotification': Get<PageRequest & { type: NoticeChannel }, PageData<WorkNotice>>
    /** Marks a channel or a conversation as read. */
    'api/app/system/message/readMessage': Get<ToBeRead, null>
  }
}
