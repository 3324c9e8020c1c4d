import type { PageRequest } from '@/core/paging'

/** A notice in the list tells its state in words. */
export type TaskState = '待回复' | '超期未回复' | '已回复' | '超期已回复' | '已存档'

/** Tells a department what an inspection found, and until when to put it right. */
interface RectificationTaskRow {
  id: string
  title: string
  status: TaskState
  issueDeptName: string
  issueDate: string
  endDate: string
  /** Days until then, or since then: only their number counts. */
  deadLine: number
}

export type RectificationTaskStatus = 'NOT_REPLY' | 'OVERDUE_NOT_REPLY' | 'REPLIED' | 'OVERDUE_REPLIED' | 'ARCHIVE'

interface TaskReply {
  replyUserName: string
  avatar: string
  /** YYYY-MM-DD HH:MM:SS */
  createTime: string
  content: string
  /** Empty where there are none, whatever `images` says. */
  image: string
  images: string[]
}

interface RectificationTask extends Omit<RectificationTaskRow, 'status' | 'deadLine'> {
  noticeStatus: RectificationTaskStatus
  rectificationDeptName: string
  /** Who has to answer it. */
  managerName: string
  managerId: string
  replyTime: string
  firstReplyDate: string
  /** HTML */
  content: string
  replys: TaskReply[]
}

interface Wanted {
  replyStatus?: string
  keyWord?: string
  startTime?: string
  endTime?: string
}

declare module '@/core/operations' {
  interface Operations {
    /** Takes one filter at a time. */
    'api/app/inspect/inspectRectificationNoticeApi/list': Get<PageRequest & Wanted, RectificationTaskRow[]>
    'api/app/inspect/inspectRectificationNoticeApi/getNotice': Get<{ id: string }, RectificationTask>
    /** Photos go as their addresses, joined by commas. */
    'api/app/inspect/inspectRectificationNoticeApi/reply': Makes<
      'api/app/inspect/inspectRectificationNoticeApi/getNotice',
      Post<{ noticeId: string; content: string; image: string }, null>
    >
  }
}
