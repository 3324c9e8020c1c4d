import type { PageData, PageRequest } from '@/core/paging'
import type { ApprovalProcess, ChangeRecord } from '@/shared/approvals/approvals'
import type { CalendarDay } from '@/shared/duty/dayMarks'
import type { UserRef } from '@/shared/people/people'

/** What the user has asked of others, or others of the user. */
type SwapListType = 'FROMMY' | 'TOMY'

interface SwapRow extends Pick<ChangeRecord, 'id' | 'avatar' | 'fromUserName' | 'status' | 'statusComment' | 'changeDays'> {
  changeDayList: string[]
}

interface SwapRequest {
  approver: readonly string[]
  toUserId: string
  changeDayList: string[]
  returnDayList: string[]
  remark: string
  description: string
}

declare module '@/core/operations' {
  interface Operations {
    /** Refuses whoever may not swap shifts now. */
    'api/app/work/changeApi/getChangeDays': Get<Nothing, unknown>
    'api/app/work/changeApi/changeUser': Get<{ searchText?: string }, UserRef[]>
    /** The month of the partner, or of the user where none is named. */
    'api/app/work/changeApi/changeDayList': Get<{ toUserId: string; yearMonth: string }, CalendarDay[]>
    'api/app/work/changeApi/getStartUserList': Get<{ changeDays: number }, UserRef[]>
    /** Puts the swap into words. Takes days joined by commas. */
    'api/app/work/changeApi/getInfo': Get<{ toUserId: string; changeDayList: string; returnDayList: string }, string>
    'api/app/work/changeApi/save': Makes<'api/app/work/changeApi/list', Post<SwapRequest, null>>
    'api/app/work/changeApi/list': Get<PageRequest & { type: SwapListType }, PageData<SwapRow>>
    'api/app/work/changeApi/get': Get<{ id: string }, ChangeRecord & ApprovalProcess>
  }
}
