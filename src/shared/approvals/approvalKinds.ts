import type { Target } from '@/core/navigation'
import type { ApprovalModel } from '@/core/operations'

interface ApprovalKind {
  /** The menu code of the function for those who decide. */
  code: string
  name: string
  /** The list of what they decide about. */
  list: Target
  /** What the user has applied for themselves, if there is a list of it. */
  own: Target | undefined
  /** Only its function leads there, the to-do list doesn't. */
  apart?: true
}

const pages = '/pages/index/workList/'

/** Where the app shows each kind. Function, menu, badge and to-do list follow from it. */
export const approvalKinds = {
  leave: {
    code: 'QINGJIASHENPI',
    name: '请假',
    list: { path: `${pages}approval/leave/index` },
    own: { path: `${pages}leave/records/records` }
  },
  change: {
    code: 'DIAOBANSHENPI',
    name: '调班',
    list: { path: `${pages}approval/change/index` },
    own: { path: `${pages}changeShift/recordList/recordList` }
  },
  workOrder: {
    code: 'GONGDANSHENPI',
    name: '工单',
    list: { path: `${pages}approval/workOrder/index` },
    own: undefined,
    apart: true
  },
  scheduling: {
    code: 'PAIBANSHENPI',
    name: '排班',
    list: { path: `${pages}approval/schedule/schedule/schedule` },
    own: undefined,
    apart: true
  },
  materialApply: {
    code: 'LINGYONGSHENPI',
    name: '领用',
    list: { path: `${pages}approval/materialApply/index` },
    own: { path: `${pages}supplies/apply/recordList/recordList`, query: { type: 1 } }
  },
  materialTemporaryApply: {
    code: 'LINSHILINGYONGSHENPI',
    name: '临时领用',
    list: { path: `${pages}approval/materialApply/index`, query: { type: 3 } },
    own: { path: `${pages}supplies/apply/recordList/recordList`, query: { type: 3 } }
  },
  materialSparePartApply: {
    code: 'BEIJIANSHENPI',
    name: '备件',
    list: { path: `${pages}approval/sparePartApply/index` },
    own: { path: `${pages}supplies/apply/recordList/recordList`, query: { type: 2 } }
  },
  notice: {
    code: 'ZHENGGAISHENPI',
    name: '整改',
    list: { path: `${pages}approval/notice/index` },
    own: undefined
  },
  repairCheck: {
    code: 'BUKASHENPI',
    name: '补卡',
    list: { path: `${pages}approval/reClockIn/reClockIn` },
    own: { path: `${pages}apply/reClockIn/recordList` }
  }
} as const satisfies Record<ApprovalModel, ApprovalKind>

export const approvalModels = Object.keys(approvalKinds) as ApprovalModel[]

/** What the back end names may be unknown to this version of the app. */
export const approvalKindOf = (model = ''): ApprovalKind | undefined =>
  Object.hasOwn(approvalKinds, model) ? approvalKinds[model as ApprovalModel] : undefined
