import type { ApprovalProcess, ApprovalRecord, ApprovalState } from '../approvals/approvals'
import type { MaterialInfo } from './materials'

/** Who gets materials out of the store, and for what. */
export interface Receipt {
  receiverName: string
  receiverPostName: string
  receiveDeptName: string
  receiveDay: string
  workOrderNo: string
  remark: string
  /** The materials in one line. */
  materialDetail: string
}

/** Somebody asks for materials, as those see it who decide. */
export interface Requisition extends ApprovalRecord, Receipt {
  applyNo: string
  /** Addresses of pictures, joined by commas. */
  image: string
  totalMaterial: number
  materialList: (MaterialInfo & { number: number })[]
}

/** The same for whoever has asked. */
export interface RequisitionRecord extends Receipt, ApprovalState, ApprovalProcess {
  id: string
  avatar: string
  createTime: string
  receiverId: string
  receiveDeptId: string
  workOrderId?: string
  /** What spare parts are for. */
  materialPurposeName?: string
  materialList: (MaterialInfo & {
    materialId: string
    price: number
    /** How many are asked for. */
    currentNum: number
  })[]
}

const forGood = {
  title: '物资申领',
  records: '领用记录',
  details: '领用详情',
  api: 'materialApplyApi',
  /** From where materials and work orders are picked. */
  catalogue: 'materialApplyApi',
  receiver: '领用人',
  dept: '领用部门',
  day: '领用日期',
  approval: {
    title: '物资审批',
    detailsTitle: '领用审批',
    detailsPage: '/pages/index/workList/approval/materialApply/details',
    api: 'materialApplyApi',
    decision: 'materialApplyApi/materialApplyApproval'
  }
} as const

/** The kinds of requisition by the `type` that their pages are opened with: for the form, the records and the approvals. */
export const requisitionKinds = {
  1: forGood,
  2: {
    title: '备件申请',
    records: '备件记录',
    details: '备件详情',
    api: 'materialSparePartApplyApi',
    catalogue: 'materialApplyApi',
    receiver: '申请人',
    dept: '登记部门',
    day: '备件日期',
    approval: {
      title: '备件审批',
      detailsTitle: '备件审批',
      detailsPage: '/pages/index/workList/approval/sparePartApply/details',
      api: 'materialSparePartApi',
      decision: 'materialSparePartApi/materialSparePartApplyApproval'
    }
  },
  3: {
    ...forGood,
    title: '临时领用',
    records: '临时领用记录',
    api: 'materialTemporaryApplyApi',
    catalogue: 'materialTemporaryApplyApi',
    approval: {
      ...forGood.approval,
      api: 'materialTemporaryApplyApi',
      decision: 'materialTemporaryApplyApi/materialApplyApproval'
    }
  }
} as const

export type RequisitionType = keyof typeof requisitionKinds

/** The type as a page's address has it. */
export const requisitionType = (type?: string): RequisitionType => (type === '2' ? 2 : type === '3' ? 3 : 1)
