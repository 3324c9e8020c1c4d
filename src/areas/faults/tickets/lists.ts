/*
 * Describes each list of reports and tickets as data: how to load a page of it, which card draws a
 * row and where a press on it leads. Some entries add filters, tabs, an address for past records
 * or a hook for the work that can be done. Loading and filters are functions, so building the
 * table sends no request. Each entry passes through `listOf`, which checks that card and rows fit
 * and then drops the type of the rows.
 */
import type { Action } from '@/components/action'
import type { BatchOptions } from '@/components/useBatch'
import type { PageReply } from '@/components/usePagedList'
import type { FilterOption, Filters } from '@/core/filters'
import type { Address, Target } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { usePage } from '@/core/page'
import type { PageRequest } from '@/core/paging'
import { getResult } from '@/core/requests'
import type { AuditItem } from './api'
import { auditCard, dispatchCard, reportCard, ticketCard, trackedCard, workOrderCard, type CardProps } from './cards'
import { useAudit } from './useAudit'
import { useDispatch } from './useDispatch'
import { useHandling } from './useHandling'

/**
 * `lists` is a Record over these names, so a new name needs an entry there before it compiles.
 */
export type ListName =
  'handling' | 'handled' | 'reports' | 'dispatch' | 'dispatched' | 'tracking' | 'audit' | 'audited' | 'workOrders'

/**
 * What remains known of a row after `listOf` has dropped its own type: whoever reads `lists` can
 * count on the id alone.
 */
interface Row {
  id: string
}

/** What can be done on a list without opening a record. */
interface Work<Listed> {
  actionsOf?(row: Listed): Action[]
  batch?: BatchOptions<Listed>
  /** Concerns the whole list. */
  forAll?: Action
}

/** Whether the audit has decided, where that tells lists apart. */
type ListType = 'NEW' | 'APPROVE' | 'REJECT'

/**
 * What every `load` is given. `params` is text, not an object: `paramsOf` makes such text from
 * filters.
 */
type Search = PageRequest & { search: string; params?: string }

interface TicketList<Listed = Row> {
  title: string
  /** What can be searched for. */
  search?: string
  /**
   * `type` matters to `loadAudits` alone. The other lists take just the page and ignore it.
   */
  load: (page: Search, type: ListType) => PageReply<Listed>
  filters?: () => Promise<{ data?: readonly FilterOption[] } | undefined>
  /**
   * Each tab carries a `type` of the kind that `load` takes second. Only `audited` has tabs.
   */
  tabs?: { name: string; type: ListType }[]
  idOf?(row: Listed): string
  card(row: Listed): CardProps
  opens(row: Listed): Target
  /**
   * Where the records already dealt with are listed. `handling`, `dispatch` and `audit` have one.
   */
  history?: Address
  /** `changed` brings the list up to date, without those that no longer belong there. */
  useWork?(changed: (gone?: readonly Row[]) => unknown): Work<NoInfer<Listed>>
}

/**
 * Holds a list to one kind of record. Any value may be missing in all of them, so it is the names of the fields that tell
 * whether a card is meant for its rows.
 */
const listOf = <Listed extends Row, Carded extends Row>(
  list: TicketList<Listed> & { card: (row: Carded) => CardProps } & (keyof Carded extends keyof Listed ? unknown : never)
): TicketList => list

/**
 * Without filters it stays undefined and isn't turned into text. An empty object does become text:
 * '{}'.
 */
export const paramsOf = (filters?: Filters) => filters && JSON.stringify(filters)

const numberOrName = '请输入名称/工单编号快速检索'
/**
 * Begins with a slash, which the keys in routes.ts don't:
 * '/pages/index/workList/workOrder/trouble/troubleDetail' here is
 * 'pages/index/workList/workOrder/trouble/troubleDetail' there. Rename both together.
 */
const pages = '/pages/index/workList'

const auditIdOf = ({ id, type }: Received<AuditItem>) => `${type}${id}`
/**
 * This endpoint wants the words under `searchText`, so `search` is taken out and renamed, and the
 * rest of the page goes along unchanged. `type` picks the records: a tab with REJECT loads the
 * rejected ones.
 */
const loadAudits = ({ search, ...page }: Search, type: ListType) =>
  getResult('api/app/work/workOrderAuditApi/list', { ...page, searchText: search, type })

/**
 * Archives finished tickets in one go. The request has an empty body, so neither the rows on show
 * nor the search or filters narrow down what is archived.
 */
function useArchive() {
  const { confirm, toastSuccess } = usePage()

  async function archive() {
    // Whoever declines leaves here, before anything is sent.
    if (!(await confirm({ title: '', content: '是否将已完成工单归档', confirmText: '确定' }))) return
    const archived = await getResult('api/app/work/workOrderProgress/batchArchived', {}, { masked: true })
    // Success is told only on a result that counts as true; otherwise nothing more is said here.
    if (archived) toastSuccess('归档成功')
  }

  return { forAll: { text: '批量归档', press: archive } }
}

/** What tells the lists of reports and tickets apart. They share their page. */
export const lists: Record<ListName, TicketList> = {
  handling: listOf({
    title: '故障单处理',
    search: numberOrName,
    load: (page) => getResult('api/app/work/workOrderHandleNewApi/list', page),
    // `handled` asks the same endpoint with 'history': the filters for open and for past tickets
    // differ by this word alone.
    filters: () => getResult('api/app/work/workOrderHandleNewApi/searchParam', { type: 'todo' }),
    card: ticketCard,
    opens: ({ id }) => ({ path: `${pages}/workOrder/trouble/troubleDetail`, query: { id } }),
    history: `${pages}/workOrder/trouble/troubleRecordList`,
    useWork: useHandling
  }),
  handled: listOf({
    title: '处理记录',
    search: numberOrName,
    load: (page) => getResult('api/app/work/workOrderHandleNewApi/history', page),
    filters: () => getResult('api/app/work/workOrderHandleNewApi/searchParam', { type: 'history' }),
    card: ticketCard,
    // The same page as for `handling`. Nothing in the query tells it which list the user came
    // from.
    opens: ({ id }) => ({ path: `${pages}/workOrder/trouble/troubleDetail`, query: { id } })
  }),
  reports: listOf({
    title: '报损报修',
    search: numberOrName,
    load: (page) => getResult('api/app/work/matterApi/list', page),
    filters: () => getResult('api/app/work/matterApi/searchParams'),
    card: reportCard,
    opens: ({ id }) => ({ path: `${pages}/polling/repairs/details/details`, query: { id } })
  }),
  dispatch: listOf({
    title: '派单处理',
    search: numberOrName,
    load: (page) => getResult('api/app/work/matterAssignApi/list', page),
    filters: () => getResult('api/app/work/matterAssignApi/searchParam'),
    card: dispatchCard,
    opens: ({ id }) => ({ path: `${pages}/workOrder/receiving/dispose/dispose`, query: { id } }),
    history: `${pages}/workOrder/receiving/recordList/disposeList`,
    useWork: useDispatch
  }),
  dispatched: listOf({
    title: '处理记录',
    search: numberOrName,
    load: (page) => getResult('api/app/work/matterAssignApi/history', page),
    filters: () => getResult('api/app/work/matterAssignApi/searchParam'),
    card: dispatchCard,
    // Opens the page that `dispatch` uses, too. The extra flag is the only difference between the
    // two targets.
    opens: ({ id }) => ({ path: `${pages}/workOrder/receiving/dispose/dispose`, query: { id, hideHandleBtn: true } })
  }),
  tracking: listOf({
    title: '派单跟踪',
    search: '输入工单编号，标题检索',
    load: (page) => getResult('api/app/work/workOrderProgress/list', page),
    filters: () => getResult('api/app/work/workOrderProgress/searchParam'),
    card: trackedCard,
    opens: ({ id }) => ({ path: `${pages}/workOrder/sendOrders/details/details`, query: { id } }),
    useWork: useArchive
  }),
  audit: listOf({
    title: '维修审核',
    search: numberOrName,
    load: loadAudits,
    filters: () => getResult('api/app/work/workOrderAuditApi/searchParam'),
    idOf: auditIdOf,
    card: auditCard,
    // A record that still waits opens with 'approval', everything else with 'process': NEW gives
    // 'approval', while REJECT or a missing status gives 'process'. `type` has to go along, as the
    // detail request in `useAudit` takes it besides the id.
    opens: ({ id, type, status }) => ({
      path: `${pages}/approval/maintain/maintainDetail`,
      query: { source: status === 'NEW' ? 'approval' : 'process', id, type }
    }),
    history: `${pages}/approval/maintain/maintainList`,
    useWork: useAudit
  }),
  audited: listOf({
    title: '维修审核',
    search: numberOrName,
    load: loadAudits,
    tabs: [
      { name: '审核通过', type: 'APPROVE' },
      { name: '审核不通过', type: 'REJECT' }
    ],
    idOf: auditIdOf,
    card: auditCard,
    // Both tabs hold decided records, so the source is fixed here and needn't be derived from the
    // status.
    opens: ({ id, type }) => ({
      path: `${pages}/approval/maintain/maintainDetail`,
      query: { source: 'process', id, type }
    }),
    // Passes on just the actions of a single row. By `actionsOf`, a rejected record can be audited
    // again and an approved one offers nothing.
    useWork: (changed) => ({ actionsOf: useAudit(changed).actionsOf })
  }),
  workOrders: listOf({
    title: '工单记录',
    // The only list without a text for `search`; it has no filters either.
    load: (page) => getResult('api/app/work/workOrderApi/list', page),
    card: workOrderCard,
    opens: ({ id }) => ({ path: `${pages}/workOrder/addWorkOrder/details/details`, query: { id } })
  })
}
