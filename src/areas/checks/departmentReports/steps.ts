import type { Action } from '@/components/action'
import type { Address } from '@/core/navigation'
import type { ReceiptStatus, ReportStatus } from './api'
import type { KnownReport } from './reportForm'

/** In which part somebody sees a report: of the team that checks, as assessor, as checked department, or to read it. */
export type ReportRole = 'INSPECT' | 'ASSESS' | 'ADMIN' | 'INSPECT_DETAILS' | 'RECORD'

/** Where each finds the reports that they deal with. */
export const listPages = {
  INSPECT: '/pages/index/workList/inspectionNew/index',
  INSPECT_DETAILS: '/pages/index/workList/inspectionNew/index',
  RECORD: '/pages/index/workList/inspection/synthesize/recordList/recordList',
  ASSESS: '/pages/index/workList/inspectionNew/assess/assess',
  ADMIN: '/pages/index/workList/inspectionNew/admin/admin'
} as const satisfies Record<ReportRole, Address>

/** Saves the report in a state, once the user has agreed. */
export interface SaveStep {
  text: string
  look?: Action['look']
  status: ReportStatus
  question: string
}

export type Step = SaveStep | 'urge' | 'pass' | 'fail' | 'receive'

interface Rule {
  role: ReportRole
  status: ReportStatus | ReceiptStatus
  /** Whether the report is being edited. Without it that doesn't matter. */
  editing?: boolean
  /** Only for who may act as its sender. */
  sender?: true
  steps: Step[]
}

const rules: Rule[] = [
  {
    role: 'INSPECT',
    status: 'INSPECTING',
    steps: [
      { text: '完成检查并提交报告', status: 'RECORDED', question: '是否已完成检查，并提交报告？' },
      { text: '暂存', look: 'soft', status: 'INSPECTING', question: '是否已完成检查，并暂存报告？' }
    ]
  },
  {
    role: 'INSPECT',
    status: 'RECORDED',
    editing: true,
    steps: [{ text: '保存', status: 'RECORDED', question: '是否确定修改？' }]
  },
  {
    role: 'INSPECT',
    status: 'RECORDED',
    sender: true,
    steps: [{ text: '提交审核', status: 'ASSESSING', question: '是否确定提交审核？' }]
  },
  { role: 'INSPECT', status: 'ASSESSING', sender: true, steps: ['urge'] },
  {
    role: 'INSPECT',
    status: 'ASSESS_FAIL',
    editing: true,
    sender: true,
    steps: [{ text: '重新提交审核', status: 'ASSESSING', question: '是否已完成检查，并重新提交报告？' }]
  },
  { role: 'ASSESS', status: 'ASSESSING', steps: ['pass', 'fail'] },
  { role: 'ADMIN', status: 'UNCONFIRMED', steps: ['receive'] }
]

/** What can be done next. The first rule that fits counts. */
export function stepsOf(report: KnownReport, role: ReportRole, editing: boolean): Step[] {
  const { status, itemStatus, isAllowUrging, showButton = false } = report
  if (role === 'RECORD') return isAllowUrging ? ['urge'] : []
  const state = role === 'ADMIN' ? itemStatus : status
  const rule = rules.find(
    (rule) =>
      rule.role === role &&
      rule.status === state &&
      (rule.editing === undefined || rule.editing === editing) &&
      (!rule.sender || showButton)
  )
  return rule?.steps ?? []
}

/** Whether the user may take up the pen again. A report that is still being written is open to it at once. */
export const mayEdit = ({ status, showButton }: KnownReport, role: ReportRole) =>
  role === 'INSPECT' && (status === 'RECORDED' || (status === 'ASSESS_FAIL' && Boolean(showButton)))
