/*
 * Describes each kind of approval as data, so that a list page and a details page can serve them
 * all. An entry names the API and the operation that decides, turns a record into a card's props
 * and gives the component that shows its details. Helpers build the parts that several kinds
 * share, and a kind spreads them before its own fields, as later fields replace earlier ones.
 * Pages get an entry through kindOf: "materialApply" with type "3" gives materialTemporaryApply,
 * and with any other type, or none, materialApply itself.
 */
import { h, type Component } from 'vue'
import type Card from '@/components/Card.vue'
import type { Pages } from '@/core/navigation'
import type { ApprovalModel, Received } from '@/core/operations'
import {
  leaveLength,
  type ApprovalRecord,
  type ApprovalState,
  type ApprovalStatus,
  type ChangeRecord,
  type LeaveRecord,
  type ReClockInRecord
} from '@/shared/approvals/approvals'
import { approvalState, approvalStatus } from '@/shared/approvals/approvalStatus'
import ChangeDetails from '@/shared/approvals/ChangeDetails.vue'
import LeaveDetails from '@/shared/approvals/LeaveDetails.vue'
import ScheduleDetails from '@/shared/duty/ScheduleDetails.vue'
import type { DutySchedule } from '@/shared/duty/schedules'
import { requisitionKinds, type Requisition } from '@/shared/materials/requisitions'
import type { ApprovalApi, DecisionPath, FinishedWorkOrder, Rectification } from './api'
import ReClockInDetails from './ReClockInDetails.vue'
import RectificationDetails from './RectificationDetails.vue'
import RequestedMaterials from './RequestedMaterials.vue'
import WorkOrderDetails from './WorkOrderDetails.vue'

export const tabNames = { todo: '待审批', history: '已审批', copyTask: '抄送我' } as const

/**
 * The card is declared as a method on purpose-relevant grounds: TypeScript compares the parameters
 * of methods loosely, so a card that asks for a LeaveRecord still fits. Written as a property
 * holding a function, it would be refused under strict checks, since a caller promises no more
 * than an id.
 */
export interface Kind {
  title: string
  /** Of a record's page, where that has another. */
  detailsTitle?: string
  api: ApprovalApi
  /**
   * Has to begin with the name in api. The types check the two fields separately, so they don't
   * notice a pair that doesn't match.
   */
  decision: DecisionPath
  /**
   * Only addresses that some area has registered as pages are accepted, here with the leading
   * slash that their keys lack.
   */
  detailsPage: `/${Extract<keyof Pages, `pages/index/workList/approval/${string}/details`>}`
  /** What a list shows of a record. Each kind has records with fields of their own. */
  card(record: { id: string }, tab: string): InstanceType<typeof Card>['$props']
  /** Shows what a record tells, above the course of its approval. */
  details: Component
  /** The list begins with what is to be decided, however it is opened. */
  fromStart?: boolean
  /** Where the user goes on once nothing is left to decide, if not at the workbench. */
  endsAt?: '/pages/massage/messageindex'
}

/** What most kinds tell on a card beside the request itself. */
const usual = (record: Received<ApprovalRecord>) => ({
  status: approvalStatus(record),
  footer: ['申请时间', record.createTime] as const
})

/**
 * A status without an entry, or no status at all, falls back to "查看详情": ASSESSING gives "审批",
 * while an unlisted one gives the fallback.
 */
const outcomes: Partial<Record<ApprovalStatus, string>> = { ASSESSING: '审批', REJECT: '已驳回', APPROVE: '审批通过' }

/** Some kinds have their own words for where a record stands, and say at the card's end what came of it. */
const outcome = (status: ApprovalStatus | undefined, tab: string) => ({
  status: approvalStatus({ status }),
  more: (status && outcomes[status]) ?? '查看详情',
  arrowless: tab !== tabNames.todo
})

/**
 * The person and facts that the cards of all three kinds of requisition show; role, status and
 * footer differ and are added by each.
 */
const materialsOf = (record: Received<Requisition>) => ({
  person: { name: record.receiverName, avatar: record.avatar },
  facts: [
    ['领用部门', record.receiveDeptName],
    ['领用物资', record.materialDetail]
  ] as const
})

/**
 * Shared by two kinds, which add their title, API and addresses from requisitionKinds. The status
 * is read with approvalState, as these records carry the fields of ApprovalState.
 */
const materialApply = {
  card: (record: Received<Requisition & ApprovalState>) => ({
    ...materialsOf(record),
    role: '领用人',
    status: approvalState(record),
    footer: ['申请时间', record.receiveDay] as const
  }),
  // A function serves as the component here: it passes the record on, with the role and time that
  // this kind shows.
  details: ({ record }: { record: Received<Requisition> }) =>
    h(RequestedMaterials, { record, role: '领用人', time: record.receiveDay })
} as const

/** What tells the kinds of approval apart. They share their two pages. */
const kinds = {
  leave: {
    title: '请假审批',
    api: 'leaveApi',
    decision: 'leaveApi/leaveApproval',
    detailsPage: '/pages/index/workList/approval/leave/details',
    card: (record: Received<LeaveRecord>) => ({
      ...usual(record),
      person: { name: record.leaveUserName, avatar: record.avatar },
      tags: [record.leaveTypeName],
      facts: [
        ['请假时长', leaveLength(record)],
        ['开始时间', record.startTime],
        ['结束时间', record.endTime]
      ]
    }),
    details: LeaveDetails
  },
  change: {
    title: '调班审批',
    api: 'changeApi',
    decision: 'changeApi/changeApproval',
    detailsPage: '/pages/index/workList/approval/change/details',
    // The third item of a fact is its unit, here days.
    card: (record: Received<ChangeRecord>) => ({
      ...usual(record),
      person: { name: record.fromUserName, avatar: record.avatar },
      tags: ['调班'],
      facts: [
        ['所属部门', record.fromUserDeptName],
        ['调班对象', record.toUserName],
        ['调班时长', record.changeDays, '天']
      ]
    }),
    details: ChangeDetails
  },
  workOrder: {
    title: '工单审批',
    api: 'workOrderApi',
    decision: 'workOrderApi/workOrderApproval',
    detailsPage: '/pages/index/workList/approval/workOrder/details',
    card: (record: Received<FinishedWorkOrder>) => ({
      title: record.title ?? '',
      status: approvalState(record),
      facts: [
        ['派单时间', record.createTime],
        ['完成时间', record.finishTime],
        ['累计用时', record.useTime]
      ],
      footer: ['处理人', record.finishUserName]
    }),
    details: WorkOrderDetails,
    fromStart: true
  },
  scheduling: {
    title: '排班审批',
    detailsTitle: '排班详情',
    api: 'schedulingApi',
    decision: 'schedulingApi/changeApproval',
    detailsPage: '/pages/index/workList/approval/schedule/details',
    // The order matters: usual brings the footer and a status, then outcome replaces the status
    // and adds the words at the card's end. Without a start day the period has no value rather
    // than a lone "~"; without an end day it reads "05-01 ~ ".
    card: (record: Received<DutySchedule>, tab) => ({
      ...usual(record),
      ...outcome(record.status, tab),
      person: { name: record.createUserName, avatar: record.createUserAvatar },
      role: record.deptName,
      facts: [
        ['排班名称', record.name],
        ['排班计划', record.planName],
        ['排班周期', record.startDay && `${record.startDay} ~ ${record.endDay ?? ''}`]
      ]
    }),
    details: ScheduleDetails,
    fromStart: true
  },
  materialApply: { ...materialApply, ...requisitionKinds[1].approval },
  materialTemporaryApply: { ...materialApply, ...requisitionKinds[3].approval },
  materialSparePartApply: {
    ...requisitionKinds[2].approval,
    card: (record: Received<Requisition>) => ({
      ...usual(record),
      ...materialsOf(record),
      role: record.receiverPostName
    }),
    // Differs from the other requisitions in showing the receiver's post as the role, and the time
    // of the request instead of the day of receipt.
    details: ({ record }: { record: Received<Requisition> }) =>
      h(RequestedMaterials, { record, role: record.receiverPostName, time: record.createTime })
  },
  notice: {
    title: '整改审批',
    detailsTitle: '整改详情',
    api: 'rectificationNoticeApi',
    decision: 'rectificationNoticeApi/workOrderApproval',
    detailsPage: '/pages/index/workList/approval/notice/details',
    // These records have approvalStatus in place of status, so it is handed to outcome directly
    // and usual isn't used; the footer is therefore written out here.
    card: (record: Received<Rectification>, tab) => ({
      ...outcome(record.approvalStatus, tab),
      person: { name: record.createUserName, avatar: record.avatar },
      role: record.createUserPost,
      facts: [
        ['整改部门', record.rectificationDeptName],
        ['下达部门', record.issueDeptName],
        ['责任人', record.managerName]
      ],
      footer: ['发起时间', record.createTime]
    }),
    details: RectificationDetails
  },
  repairCheck: {
    title: '补卡审批',
    api: 'repairCheckApi',
    decision: 'repairCheckApi/approval',
    detailsPage: '/pages/index/workList/approval/reClockIn/details',
    // The footer comes after usual to replace its creation time with the record's day. An empty
    // text of days or reason becomes "-", but the number of days uses ??, so that 0 is still shown
    // as 0.
    card: (record: Received<ReClockInRecord>) => ({
      ...usual(record),
      person: { name: record.userName, avatar: record.avatar },
      tags: [record.repairTypeComment],
      facts: [
        ['补卡时间', record.repairDays || '-'],
        ['补卡天数', record.repairDaysNum ?? '-', '天'],
        ['补卡事由', record.repairReasonName || '-']
      ],
      footer: ['申请时间', record.day]
    }),
    details: ReClockInDetails,
    endsAt: '/pages/massage/messageindex'
  }
} satisfies Record<ApprovalModel, Kind>

/** Materials for a time have the addresses of the others: there `type` 3 tells them apart. */
export const kindOf = (name: ApprovalModel, type?: string): Kind =>
  kinds[name === 'materialApply' && type === '3' ? 'materialTemporaryApply' : name]
