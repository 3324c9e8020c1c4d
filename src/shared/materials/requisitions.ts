import type { ApprovalRecord } from '../approvals/approvals'
import type { MaterialInfo } from './materials'

/** Somebody asks for materials out of the store: for good, for a time, or as spare parts of a repair. */
export interface Requisition extends ApprovalRecord {
  receiverName: string
  receiverPostName: string
  receiveDeptName: string
  receiveDay: string
  /** The materials in one line. */
  materialDetail: string
  applyNo: string
  workOrderNo: string
  remark: string
  /** Addresses of pictures, joined by commas. */
  image: string
  totalMaterial: number
  materialList: (MaterialInfo & { number: number })[]
}
