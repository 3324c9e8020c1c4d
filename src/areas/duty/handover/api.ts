import type { PageData, PageRequest } from '@/core/paging'
import type { UserRef } from '@/shared/people/people'

/** Those that the user has made, and those that wait for the user or have. */
type HandoverDirection = 'FROM' | 'TO'

export interface Handover {
  id: string
  /** HANDLED once it was taken over. */
  status: 'NEW' | 'HANDLED'
  statusComment: string
  fromUser: UserRef
  fromUserName: string
  fromDate: string
  fromDay: string
  toUserName: string
  toDate: string
  content: string
  imageList: string[]
}

declare module '@/core/operations' {
  interface Operations {
    /** Hands over to a successor, who takes over by naming the handover. The pictures are joined by commas. */
    'api/app/handover/handoverApi/save': Makes<
      'api/app/handover/handoverApi/list',
      Once<Post<{ content: string; image: string; toUserId: string } | { id: string }, Pick<Handover, 'toDate'>>>
    >
    'api/app/handover/handoverApi/list': Get<PageRequest & { type: HandoverDirection }, PageData<Handover>>
    'api/app/handover/handoverApi/get': Get<{ id: string }, Handover>
  }
}
