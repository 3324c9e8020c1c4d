import type { UserRef } from '@/shared/people/people'

interface NoticeReply {
  id: string
  avatar: string
  createUserName: string
  createTime: string
  content: string
}

/** Tells a department what it has to put right, and until when. */
interface RectificationNotice {
  title: string
  issueDeptName: string
  issueDate: string
  rectificationDeptName: string
  managerName: string
  endDate: string
  /** HTML */
  content: string
  replys: NoticeReply[]
  canReply: boolean
  canSubmit: boolean
}

/** A phrase that the user keeps for answers. */
export interface QuickReply {
  id: string
  content: string
  wordType: 'RECTIFICATION_NOTICE'
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/inspect/rectificationNoticeApi/getNotice': Get<{ id: string }, RectificationNotice>
    /** Who may approve that the fault has been put right. */
    'api/app/inspect/rectificationNoticeApi/getStartUserList': Get<Nothing, UserRef[]>
    'api/app/inspect/rectificationNoticeApi/reply': Makes<
      'api/app/inspect/rectificationNoticeApi/getNotice',
      Post<{ noticeId: string; content: string }, null>
    >
    'api/app/inspect/rectificationNoticeApi/submitApproval': Once<
      Post<{ applyId: string; approver: readonly string[]; approvalContent: string }, null>
    >
    'api/app/inspect/rectificationNoticeApi/forward': Once<Post<{ noticeId: string; userIds: readonly string[] }, null>>

    'api/app/base/usefulWord/list': Get<Pick<QuickReply, 'wordType'>, QuickReply[]>
    'api/app/base/usefulWord/save': Makes<'api/app/base/usefulWord/list', Post<Omit<QuickReply, 'id'> & { id?: string }, null>>
    /** Puts one phrase in the place of another. */
    'api/app/base/usefulWord/sort': Once<Get<{ fromId: string; targetId: string }, null>>
    'api/app/base/usefulWord/delete': Once<Get<{ id: string }, null>>
  }
}
