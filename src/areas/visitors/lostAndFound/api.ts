import type { PageData, PageRequest } from '@/core/paging'

export type NoticeType = 'FOUND' | 'LOST'

/** What the user writes of a thing that was lost or found. */
export interface NoticeForm {
  id?: string
  type: NoticeType
  userName: string
  phone: string
  title: string
  description: string
  image: string
}

export interface LostFoundNotice extends NoticeForm {
  id: string
  imageList: string[]
  shortText: string
  /** The text is longer than that. */
  showAllBottom?: boolean
  /** The owner has it back. */
  returned?: boolean
  createTime: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/tourist/lost/getList': Get<PageRequest & { type: NoticeType }, PageData<LostFoundNotice>>
    /** The user's own. */
    'api/app/tourist/lost/getPubList': Get<PageRequest & { type: NoticeType }, PageData<LostFoundNotice>>
    'api/app/tourist/lost/getOneById': Get<{ id: string }, LostFoundNotice>
    'api/app/tourist/lost/save': Makes<'api/app/tourist/lost/getPubList', Post<NoticeForm, null>>
    'api/app/tourist/lost/returned': Once<Get<{ id: string }, null>>
    'api/app/tourist/lost/deleteById': Once<Get<{ id: string }, null>>
  }
}
