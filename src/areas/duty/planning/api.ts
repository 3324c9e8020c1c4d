import type { Option } from '@/components/form/options'
import type { PageData, PageRequest } from '@/core/paging'
import type { ApprovalProcess } from '@/shared/approvals/approvals'
import type { DutySchedule, DutyShift } from '@/shared/duty/schedules'
import type { UserRef } from '@/shared/people/people'

interface TeamRow {
  id: string
  name: string
  peopleNum: number
  managerNames: string
  createTime: string
}

interface Team extends TeamRow {
  managers: UserRef[]
  users: UserRef[]
}

interface TeamForm {
  /** Null for a new team. */
  id: string | null
  name: string
  managerIds: string[]
  userIds: string[]
}

/** How many teams there are for a post. */
export interface PostTeams {
  id: string
  name: string
  number: number
}

/** HH:MM */
export interface PlannedShift {
  /** Missing as long as the shift isn't saved. */
  id?: string
  startTime: string
  endTime: string
}

/** The shifts of a day, for a while. */
interface ShiftPlan {
  id: string
  name: string
  startDay: string
  endDay: string
  details: PlannedShift[]
}

export interface PlanRow extends ShiftPlan {
  /** How many people are scheduled on it. */
  peopleNumber: number
}

export type PlanForm = Omit<ShiftPlan, 'id'> & { id?: string }

type AskedFor = 'name' | 'planId' | 'startDay' | 'endDay' | 'days' | 'monthRestDay' | 'weekRestDay'

interface ScheduleForm extends Pick<DutySchedule, AskedFor> {
  groupId?: string
  /** The rules that the user has turned on, in that order. */
  selectDays: number[]
  approver: readonly string[]
  plans: (Omit<DutyShift, 'users'> & { planId: string; userIds: string[] })[]
}

/** The schedules of today and later, and those that are over. */
export type SchedulePeriod = 'CURRENT' | 'OTHER'

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/schedulingGroupApi/list': Get<Nothing, TeamRow[]>
    'api/app/work/schedulingGroupApi/get': Get<{ id: string }, Team>
    'api/app/work/schedulingGroupApi/save': Makes<'api/app/work/schedulingGroupApi/list', Post<TeamForm, null>>
    'api/app/work/schedulingGroupApi/postList': Get<Nothing, PostTeams[], { deptName: string }>
    'api/app/work/schedulingGroupApi/allGroup': Get<Nothing, Option[]>
    'api/app/work/schedulingPlanApi/list': Get<PageRequest, PageData<PlanRow>>
    'api/app/work/schedulingPlanApi/get': Get<{ id: string }, ShiftPlan>
    'api/app/work/schedulingPlanApi/save': Makes<'api/app/work/schedulingPlanApi/list', Post<PlanForm, null>>
    'api/app/work/schedulingPlanApi/allSchedulingPlan': Get<Nothing, Option[]>
    'api/app/work/schedulingGroupPlanApi/list': Get<
      PageRequest & { search: string; type: SchedulePeriod },
      PageData<DutySchedule>
    >
    'api/app/work/schedulingGroupPlanApi/get': Get<{ id: string }, DutySchedule & ApprovalProcess>
    'api/app/work/schedulingGroupPlanApi/getGroupUser': Get<{ groupId: string }, UserRef[]>
    /** Who may decide first. */
    'api/app/work/schedulingGroupPlanApi/getStartUserList': Get<Nothing, UserRef[]>
    'api/app/work/schedulingGroupPlanApi/save': Makes<'api/app/work/schedulingGroupPlanApi/list', Post<ScheduleForm, null>>
  }
}
