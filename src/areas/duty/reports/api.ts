import type { PageData, PageRequest } from '@/core/paging'
import type { UserRef } from '@/shared/people/people'

export interface ReportRow {
  id: string
  title: string
  content: string
  createUserName: string
}

interface WorkReport extends ReportRow {
  createUserAvatar: string
  createTime: string
  imageList: string[]
  /** Whom it is for. */
  users: UserRef[]
}

/** Those that the user has sent, and those that were sent to the user. */
type ReportList = 'FROMMY' | 'TOMY'

declare module '@/core/operations' {
  interface Operations {
    /** The pictures are joined by commas. */
    'api/app/work/workReportApi/save': Makes<
      'api/app/work/workReportApi/list',
      Post<{ content: string; image: string; userIds: string[] }, null>
    >
    'api/app/work/workReportApi/list': Get<PageRequest & { type: ReportList }, PageData<ReportRow>>
    'api/app/work/workReportApi/get': Get<{ id: string }, WorkReport>
  }
}
