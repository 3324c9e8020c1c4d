/*
 * Turns the status of a report or receipt into the kind and text of a chip. Without a status the
 * kind is undefined, and a text passed in replaces the one from the table.
 */
import type { State } from '@/components/states'
import type { Status } from '@/components/StatusChip.vue'
import type { ReceiptStatus, ReportStatus } from './api'

const looks: Record<ReportStatus | ReceiptStatus, State> = {
  INSPECTING: 'underWay',
  RECORDED: 'over',
  ASSESSING: 'waiting',
  ASSESS_SUCCESS: 'done',
  ASSESS_FAIL: 'amiss',
  UNCONFIRMED: 'waiting',
  CONFIRMED: 'done'
}

/**
 * Typed by the keys of `looks`, so a status can't be added to one table alone.
 */
export const statusTexts: Record<keyof typeof looks, string> = {
  INSPECTING: '进行中',
  RECORDED: '已记录',
  ASSESSING: '待审核',
  ASSESS_SUCCESS: '审核通过',
  ASSESS_FAIL: '审核未通过',
  UNCONFIRMED: '待确认',
  CONFIRMED: '已确认'
}

/** The back end's word for it counts, once it is known. */
export const reportStatus = (status?: keyof typeof looks, text = status && statusTexts[status]): Status => ({
  kind: status && looks[status],
  text
})
