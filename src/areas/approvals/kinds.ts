import type { Component } from 'vue'
import type Card from '@/components/Card.vue'
import type { Received } from '@/core/operations'
import type { RouteName } from '@/core/routeNames'
import { leaveLength, type ApprovalRecord, type ChangeRecord, type LeaveRecord } from '@/shared/approvals/approvals'
import { approvalStatus } from '@/shared/approvals/approvalStatus'
import ChangeDetails from '@/shared/approvals/ChangeDetails.vue'
import LeaveDetails from '@/shared/approvals/LeaveDetails.vue'
import type { ApprovalApi, DecisionPath } from './api'

export type KindName = 'leave' | 'change'

interface Kind {
  title: string
  api: ApprovalApi
  decision: DecisionPath
  detailsPage: RouteName
  /** What a list shows of a record. Each kind has records with fields of their own. */
  card(record: { id: string }): InstanceType<typeof Card>['$props']
  /** Shows what a record tells, above the course of its approval. */
  details: Component
}

/** What most kinds tell on a card beside the request itself. */
const usual = (record: Received<ApprovalRecord>) => ({
  status: approvalStatus(record),
  footer: ['申请时间', record.createTime] as const
})

/** What tells the kinds of approval apart. They share their two pages. */
export const kinds: Record<KindName, Kind> = {
  leave: {
    title: '请假审批',
    api: 'leaveApi',
    decision: 'leaveApi/leaveApproval',
    detailsPage: 'leave_approval_details',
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
    detailsPage: 'change_approval_details',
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
  }
}
