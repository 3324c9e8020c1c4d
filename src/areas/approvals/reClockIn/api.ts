/*
 * Types the requests behind asking for a missed clock-in to be made good, and merges them into the
 * app-wide `Operations`. The choices for the form, the calendar, saving and reading back are all
 * keyed by path, and nothing here runs.
 */
import type { PageData, PageRequest } from '@/core/paging'
import type { ApprovalProcess, ReClockInRecord } from '@/shared/approvals/approvals'
import type { CalendarDay } from '@/shared/duty/dayMarks'
import type { UserRef } from '@/shared/people/people'

interface Option {
  value: string
  text: string
}

/**
 * Picked from the record, so a field renamed there fails to compile here instead of being sent
 * under its old name.
 */
interface ReClockInRequest extends Pick<ReClockInRecord, 'repairDays' | 'repairType' | 'repairReasonId' | 'otherReason'> {
  approver: readonly string[]
}

declare module '@/core/operations' {
  interface Operations {
    /** The days of a month, YYYY-MM, as the user has spent them. */
    'api/app/work/repairCheckApi/getMonthData': Get<{ month: string }, CalendarDay[]>
    'api/app/work/repairCheckApi/repairType': Get<Nothing, Option[]>
    'api/app/work/repairCheckApi/repairReason': Get<Nothing, Option[]>
    'api/app/work/repairCheckApi/getStartUserList': Get<Nothing, UserRef[]>
    'api/app/work/repairCheckApi/save': Makes<'api/app/work/repairCheckApi/list', Post<ReClockInRequest, null>>
    'api/app/work/repairCheckApi/list': Get<PageRequest, PageData<ReClockInRecord>>
    'api/app/work/repairCheckApi/get': Get<{ id: string }, ReClockInRecord & ApprovalProcess>
  }
}
