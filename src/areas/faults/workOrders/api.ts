/*
 * Describes what is sent and received when work orders are raised, handled, finished and looked up
 * afterwards. It holds types alone and leaves nothing at run time. The request paths are merged
 * into the Operations of the core, so that a path leads to the types of its question and answer.
 * The imports matter beyond their names: they make this a module, without which the declaration at
 * the end would declare a new module instead of extending the existing one.
 */
import type { PageData, PageRequest } from '@/core/paging'
import type { ApprovalState } from '@/shared/approvals/approvals'
import type { UserRef } from '@/shared/people/people'
import type { WorkOrderRecord } from '@/shared/tickets/workOrders'
import type { Level } from '../tickets/api'

export interface WorkOrderForm {
  title: string
  scenicSpotId?: string
  workOrderLevel: Level
  phone: string
  description: string
  image: string
  /**
   * Null has to be written out where there is no facility, whereas scenicSpotId may simply be left
   * out.
   */
  facilitiesId: string | null
  deptId: string | null
}

/** What somebody says who has done what an order asked for. */
interface WorkOrderCompletion {
  workOrderId: string
  handleReason: string
  handleRemark?: string
  /** Addresses of pictures, joined by commas. */
  handleImage: string
  /**
   * A real list, unlike the pictures, which travel as one string.
   */
  approver: readonly string[]
}

/**
 * The fields a log entry shares with its order. They are picked from WorkOrderRecord, so their
 * types follow any change there.
 */
type Order =
  'title' | 'orderNo' | 'facilitiesName' | 'orderTypeComment' | 'workOrderTypeName' | 'address' | 'description' | 'image'

/** A completion and what has become of it. */
interface HandlingLogEntry extends ApprovalState, Pick<WorkOrderRecord, Order> {
  id: string
  finishTime: string
  rightText?: string
  createUserPostName: string
  /** In words. */
  handleReason: string
  handleRemark: string
  handleImage: string
  /**
   * A stage may come without a name or a time, so whoever shows it has to cope with either
   * missing.
   */
  processList: { statusName: string; finished: boolean; name?: string; time?: string }[]
}

declare module '@/core/operations' {
  // Interfaces merge across files: a path declared a second time with another type is a compile
  // error.
  interface Operations {
    'api/app/work/workOrderApi/save': Makes<'api/app/work/workOrderApi/list', Post<WorkOrderForm, null>>
    'api/app/work/workOrderApi/list': Get<PageRequest, PageData<WorkOrderRecord>>

    'api/app/work/workOrderHandleApi/list': Get<PageRequest, PageData<WorkOrderRecord>>
    /** Starts the work. */
    'api/app/work/workOrderHandleApi/processing': Once<Get<{ id: string }, null>>
    'api/app/work/workOrderHandleApi/workOrderReasonList': Get<Nothing, { text: string; value: string }[]>
    'api/app/work/workOrderHandleApi/getStartUserList': Get<Nothing, UserRef[]>
    'api/app/work/workOrderHandleApi/finish': Once<Post<WorkOrderCompletion, null>>
    'api/app/work/workOrderHandleApi/logList': Get<PageRequest, PageData<HandlingLogEntry>>
    'api/app/work/workOrderHandleApi/handleLogView': Get<{ id: string }, HandlingLogEntry>
  }
}
