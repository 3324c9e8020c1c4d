import type { Address } from '@/core/navigation'
import { openPage } from '@/platform/pages'
import { approvalKindOf } from '../approvals/approvalKinds'

const otherPages: Partial<Record<string, Address>> = {
  meeting: '/pages/index/workList/meeting/index/index',
  clockIn: '/pages/index/workList/clockIn/clockIn/clockIn',
  clockInList: '/pages/index/workList/clockIn/recordList/recordList',
  todoList: '/pages/work/todoList'
}

/** Opens what the back end names by a key: the list of a kind of approval, or another page. */
export function openWorkPage(key = '', tab?: number) {
  const kind = approvalKindOf(key)
  const other = otherPages[key]
  if (kind && !kind.apart) openPage(kind.list.path, { ...kind.list.query, cur: tab })
  else if (other) openPage(other)
}

/** Opens what the user has applied for themselves. */
export function openOwnRecords(key?: string) {
  const own = approvalKindOf(key)?.own
  if (own) openPage(own.path, own.query)
}
