/*
 * Describes four report lists as data for one shared page: their texts, tabs, filters, loader and
 * the target that a row opens. The loaders spread the filters they are given into the request, so
 * the `field` of a filter option has to be a parameter name of that operation. Two lists read the
 * same operation; the other two have their own.
 */
import type { PageReply } from '@/components/usePagedList'
import type { FilterOption, Filters } from '@/core/filters'
import type { Address, Target } from '@/core/navigation'
import type { Received } from '@/core/operations'
import type { PageRequest } from '@/core/paging'
import { getList, getResult } from '@/core/requests'
import type { ReportRow } from './api'
import { statusTexts } from './reportStatus'
import type { ReportRole } from './steps'

export type ListName = 'checks' | 'records' | 'receipts' | 'assessments'

type Sent = 'SEND' | 'ACCEPT'

interface ReportList {
  title: string
  search?: string
  opens: (row: Received<ReportRow>) => Target
  /** Where a report is begun. */
  begins?: Address
  tabs?: { name: string; type: Sent }[]
  /** They go together, and with a search. */
  combined?: true
  /**
   * Resolves to undefined where the options could not be put together, as `withAreas` does without
   * its areas.
   */
  filters: () => Promise<{ data: FilterOption[] } | undefined>
  load: (page: PageRequest & { searchText?: string }, filters: Filters, type: Sent) => PageReply<Received<ReportRow>>
}

const statusFilter = (searchName: string, states: (keyof typeof statusTexts)[]): FilterOption => ({
  searchName,
  searchType: 'RADIO',
  selectList: states.map((status) => ({ field: 'status', fieldName: statusTexts[status], fieldValue: status }))
})

/**
 * Without an area list the result is undefined, so the status filter is held back as well. An
 * empty list still gives both filters, the second with no options.
 */
async function withAreas(status: FilterOption) {
  const areas = (await getList('api/app/inspect/gateCheckAreaApi/scenicSpotTree'))?.data
  const selectList = areas?.map(({ id, name }) => ({ field: 'scenicSpotId', fieldName: name, fieldValue: id }))
  return selectList && { data: [status, { searchName: '所属景区', searchType: 'RADIO' as const, selectList }] }
}

/**
 * The role travels in the query as `type`, because three of the lists open the same path.
 */
const openedAs =
  (role: ReportRole) =>
  ({ id }: { id: string }): Target => ({
    path: '/pages/index/workList/inspectionNew/detail/detail',
    query: { id, type: role }
  })

const assessed = ['ASSESSING', 'ASSESS_SUCCESS', 'ASSESS_FAIL'] as const

const withPeriod = () =>
  Promise.resolve({
    data: [statusFilter('检查状态', ['INSPECTING', 'RECORDED', ...assessed]), { searchName: '时间周期' }]
  })

/**
 * Renames `startTime` and `endTime` to the `startDate` and `endDate` that the operation takes.
 * Filters are spread after `page`, so one with the same name would replace a paging field.
 */
const loadChecks = (page: PageRequest, { startTime: startDate, endTime: endDate, ...filters }: Filters, type?: Sent) =>
  getResult('api/app/inspect/generalDepartmentInspectApi/inspectList', { ...page, ...filters, startDate, endDate, type })

/** Each of those who deal with the reports has a list of their own. They share its page. */
export const reportLists: Record<ListName, ReportList> = {
  checks: {
    title: '综合部检查',
    opens: openedAs('INSPECT'),
    begins: '/pages/index/workList/inspectionNew/createCheck/createNewCheck',
    tabs: [
      { name: '已发送', type: 'SEND' },
      { name: '已收到', type: 'ACCEPT' }
    ],
    filters: withPeriod,
    load: loadChecks
  },
  records: {
    title: '综合部检查',
    search: '请输入搜索内容',
    // A report still INSPECTING goes back to where it is filled in, its id nested as
    // `param.checkLogId`; any other status opens the details with a plain `id`.
    opens: ({ id, status }) =>
      status === 'INSPECTING'
        ? { path: '/pages/index/workList/inspection/synthesize/addInspect/addInspect', query: { param: { checkLogId: id } } }
        : { path: '/pages/index/workList/inspection/synthesize/details/details', query: { id } },
    begins: '/pages/index/workList/inspection/synthesize/addInspect/addInspect',
    combined: true,
    filters: withPeriod,
    // Leaves out the third argument, so `type` is undefined and the request names neither SEND nor
    // ACCEPT.
    load: (page, filters) => loadChecks(page, filters)
  },
  receipts: {
    title: '检查报告管理',
    opens: openedAs('ADMIN'),
    filters: () => withAreas(statusFilter('确认情况', ['UNCONFIRMED', 'CONFIRMED'])),
    load: (page, filters) =>
      getResult('api/app/inspect/generalDepartmentInspectReportApi/confirmedList', { ...page, ...filters })
  },
  assessments: {
    title: '综合部检查报告审核',
    opens: openedAs('ASSESS'),
    // Copied into a new array because `assessed` is a readonly tuple, which a mutable array
    // parameter doesn't accept.
    filters: () => withAreas(statusFilter('审核状态', [...assessed])),
    load: (page, filters) => getResult('api/app/inspect/generalDepartmentInspectAssessApi/assessList', { ...page, ...filters })
  }
}
