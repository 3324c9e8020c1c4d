/*
 * Settles for the kinds of managed places what their lists, record pages and forms show, where the
 * data come from and where they lead. `placeKind` takes the part for record and form: how to load
 * and save, and the rows. `siteKinds` wraps that in what a list needs, such as titles, a loader
 * for its pages, the facts of a row and the targets to open. Kinds 1 to 4 share their pages and
 * differ by `typeId`, while the survey and infrastructure entries lead to record pages of their
 * own.
 */
import type { Fact } from '@/components/facts'
import type { Target } from '@/core/navigation'
import type { Received } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'
import { getList, getReply, getResult } from '@/core/requests'
import { placeKind, type PlaceKind } from '@/shared/facilities/placeKinds'
import type { SiteRow } from './api'
import type { PointKind } from './routes'

/**
 * Used by all five kinds, so a change here reaches each of them. `as const` keeps `name` and
 * `told` as literal types, which would otherwise widen to `string`.
 */
const spot = {
  title: '所在景区',
  heading: '所属景区',
  name: 'scenicSpotId',
  told: 'scenicSpotName',
  // Cleaning, maintenance and survey points ask the operation of the security posts for this tree
  // too; only gate points replace it.
  options: () => getList('api/app/work/scenicPostApi/scenicSpotTree'),
  required: true
} as const
const pointName = { title: '点位名称', name: 'name', placeholder: '请输入点位名称', required: '请输入点位名称' } as const
/**
 * Not `single`, as the kinds that use it save a list, `managersIds`, where a security post has one
 * `managerId`.
 */
const responsible = { title: '责任人' }

const securityPost = placeKind({
  load: (id, options) => getReply('api/app/work/scenicPostApi/get', { id }, options),
  save: 'api/app/work/scenicPostApi/save',
  list: 'api/app/work/scenicPostApi/list',
  rows: [
    { title: '岗位名称', name: 'name', placeholder: '请输入岗位名称', required: '请输入岗位名称' },
    spot,
    {
      title: '联防分区',
      name: 'regionId',
      told: 'regionName',
      options: () => getList('api/app/work/scenicPostApi/regionList'),
      required: true
    },
    {
      title: '岗位人数',
      name: 'postUserNum',
      placeholder: '请输入岗位人数',
      inputmode: 'numeric',
      unit: '人',
      required: '请输入岗位人数'
    },
    {
      title: '有效距离',
      name: 'distance',
      placeholder: '请输入有效距离，单位：m',
      inputmode: 'numeric',
      unit: '米',
      required: '请输入有效距离'
    }
  ],
  people: { title: '负责人', single: true },
  photographed: 'camera',
  gallery: '岗位照片'
})

/**
 * `postUserNum` belongs to what is saved but has no row here in which it could be entered, so it
 * is named under `carried`.
 */
const cleaningPoint = placeKind({
  load: (id, options) => getReply('api/app/work/sanitationAreaApi/get', { id }, options),
  save: 'api/app/work/sanitationAreaApi/save',
  list: 'api/app/work/sanitationAreaApi/list',
  rows: [
    pointName,
    spot,
    {
      title: '点位类型',
      name: 'sanitationAreaTypeId',
      told: 'sanitationAreaTypeName',
      options: () => getList('api/app/work/sanitationAreaApi/sanitationAreaType'),
      required: true
    }
  ],
  people: responsible,
  photographed: 'camera',
  gallery: '岗位照片',
  carried: { postUserNum: '岗位人数' }
})

/**
 * Serves two entries of `siteKinds`, 3 and infrastructure. The name under `searched` is the
 * request field that the infrastructure list fills, so the two have to agree.
 */
const maintenancePoint = placeKind({
  load: (id, options) => getReply('api/app/facilities/infrastructureApi/get', { id }, options),
  save: 'api/app/facilities/infrastructureApi/save',
  list: 'api/app/facilities/infrastructureApi/list',
  searched: 'searchFields',
  rows: [
    { title: '设施名称', name: 'name', placeholder: '请输入设施名称', required: '请输入设施名称' },
    spot,
    {
      title: '施工单位',
      name: 'merchantId',
      told: 'merchantName',
      options: () => getList('api/app/facilities/infrastructureApi/merchantList'),
      required: true
    },
    {
      title: '设施类型',
      name: 'maintenanceTypeId',
      told: 'maintenanceTypeName',
      options: () => getList('api/app/facilities/infrastructureApi/infrastructureType'),
      required: true
    }
  ],
  photographed: 'camera',
  gallery: '岗位照片'
})

/**
 * In the second row `options` has to follow the spread of `spot`, or the shared tree would
 * overwrite the one for gate points.
 */
const gatePoint = placeKind({
  load: (id, options) => getReply('api/app/inspect/gateCheckAreaApi/get', { id }, options),
  save: 'api/app/inspect/gateCheckAreaApi/save',
  list: 'api/app/inspect/gateCheckAreaApi/list',
  rows: [pointName, { ...spot, options: () => getList('api/app/inspect/gateCheckAreaApi/scenicSpotTree') }],
  people: responsible,
  photographed: 'camera',
  gallery: '岗位照片'
})

/**
 * Differs from the other four in taking its pictures from `album` and in `staysPut`. The address
 * is its only row that isn't required.
 */
const surveyPoint = placeKind({
  load: (id, options) => getReply('api/app/facilities/constructionSiteApi/get', { id }, options),
  save: 'api/app/facilities/constructionSiteApi/save',
  list: 'api/app/facilities/constructionSiteApi/list',
  searched: 'search',
  rows: [
    { title: '设备名称', name: 'name', placeholder: '请输入设备名称', required: '请输入设备名称' },
    { ...spot, title: '所属景区' },
    {
      title: '设备类型',
      name: 'siteType',
      told: 'siteTypeComment',
      options: () => getList('api/app/facilities/constructionSiteApi/siteTypeOptions'),
      required: true
    },
    {
      title: '安装方式',
      name: 'installType',
      told: 'installTypeComment',
      options: () => getList('api/app/facilities/constructionSiteApi/installTypeOptions'),
      required: true
    },
    { title: '立杆标准', name: 'installStandard', placeholder: '请输入标准', required: '请输入立杆标准' },
    {
      title: '设备状态',
      name: 'status',
      told: 'statusComment',
      options: () => getList('api/app/facilities/constructionSiteApi/statusOptions'),
      required: true
    },
    { title: '位置信息', heading: '所在位置', name: 'address', placeholder: '请输入位置信息' }
  ],
  photographed: 'album',
  staysPut: true
})

/**
 * The numbers come from the query of the shared pages; the two words come from the props that the
 * routes set.
 */
export type SiteName = PointKind | 'survey' | 'infrastructure'

interface SiteKind {
  /** Titles of the list, the record's page and the form for a new one and a stored one */
  titles: { list: string; record: string; add: string; change: string }
  kind: PlaceKind
  /**
   * Gets the search text whatever the kind, but only the entries marked `searched` pass it on. A
   * loader may also yield nothing, so the result has to be checked before its data are read.
   */
  load: (page: PageRequest, search: string) => Promise<{ data?: Received<PageData<SiteRow>> } | undefined>
  searched?: boolean
  addText: string
  /** Their pages */
  record: (id: string) => Target
  /**
   * With an id the form changes a stored record, without one it makes a new one.
   */
  form: (updateId?: string) => Target
  /** Each can be changed and deleted from the list. */
  editable?: boolean
  facts: (row: Received<SiteRow>) => Fact[]
  /**
   * A titled fact, bare text, or nothing at all.
   */
  footer: (row: Received<SiteRow>) => Fact | string | undefined
}

/**
 * From '安保岗位' come '安保岗位管理', '安保岗位详情', '添加安保岗位' and '修改安保岗位'.
 */
const titlesOf = (what: string) => ({
  list: `${what}管理`,
  record: `${what}详情`,
  add: `添加${what}`,
  change: `修改${what}`
})

/**
 * Targets begin with a slash, which the keys in the routes don't have.
 */
const folder = '/pages/index/workList'

/** The pages that the managed points share */
const pagesOf = (typeId: PointKind) => ({
  // For kind '3' and id '7' the query is `{ typeId: '3', id: '7' }`; without `typeId` the shared
  // page couldn't tell the kinds apart. `as const` keeps the path a literal type.
  record: (id: string) => ({ path: `${folder}/manage/details/details`, query: { typeId, id } }) as const,
  form: (updateId?: string) => ({ path: `${folder}/manage/addPoint/addPoint`, query: { typeId, updateId } }) as const
})

/**
 * `||` puts the dash in place of an empty address as well as a missing one.
 */
const withAddress = ({ scenicSpotName, address }: Received<SiteRow>): Fact[] => [
  ['所属景区', scenicSpotName],
  ['位置信息', address || '-']
]

/**
 * Stands apart because infrastructure spreads it too: what changes here shows in both, unless that
 * entry overrides it.
 */
const maintenancePoints: SiteKind = {
  titles: titlesOf('维保点位'),
  kind: maintenancePoint,
  // Takes no search text, as this entry isn't `searched`.
  load: (page) => getResult(maintenancePoint.list, page),
  addText: '添加维保点位',
  ...pagesOf('3'),
  facts: withAddress,
  footer: ({ maintenanceTypeName }) => ['设施类型', maintenanceTypeName]
}

/**
 * The `Record` type demands an entry for each `SiteName`, so a new kind doesn't compile until it
 * has one here. The keys 1 to 4 are the same property names as '1' to '4'.
 */
export const siteKinds: Record<SiteName, SiteKind> = {
  1: {
    titles: titlesOf('安保岗位'),
    kind: securityPost,
    load: (page) => getResult(securityPost.list, page),
    addText: '添加安保岗位',
    ...pagesOf('1'),
    facts: ({ scenicSpotName, regionName }) => [
      ['所属景区', scenicSpotName],
      ['联防分区', regionName]
    ],
    // The third part is the unit that goes with the value.
    footer: ({ postUserNum }) => ['岗位人数', postUserNum, '人']
  },
  2: {
    titles: titlesOf('保洁点位'),
    kind: cleaningPoint,
    load: (page) => getResult(cleaningPoint.list, page),
    addText: '添加保洁点位',
    ...pagesOf('2'),
    facts: ({ sanitationAreaTypeName, managersName }) => [
      ['点位类型', sanitationAreaTypeName],
      ['责任主管', managersName]
    ],
    footer: ({ scenicSpotName }) => ['所属景区', scenicSpotName]
  },
  3: maintenancePoints,
  4: {
    titles: titlesOf('门禁点位'),
    kind: gatePoint,
    load: (page) => getResult(gatePoint.list, page),
    addText: '添加门禁点位',
    ...pagesOf('4'),
    facts: withAddress,
    footer: ({ managersName }) => ['责任主管', managersName]
  },
  survey: {
    titles: { list: '施工踩点', record: '施工踩点', add: '施工踩点', change: '施工踩点' },
    kind: surveyPoint,
    // The text joins the fields of the page under `search`, the name that this operation requires.
    load: (page, search) => getResult(surveyPoint.list, { ...page, search }),
    searched: true,
    addText: '添加',
    // No `typeId` here: the route of this page sets the kind as a fixed prop.
    record: (id) => ({ path: `${folder}/footprinting/details/details`, query: { id } }),
    form: (updateId) => ({ path: `${folder}/footprinting/addFootprinting/addFootprinting`, query: { updateId } }),
    editable: true,
    facts: ({ siteTypeComment, statusComment }) => [
      ['设备类型', siteTypeComment],
      ['设备状态', statusComment]
    ],
    // Bare text without a title, unlike the footers of the other entries.
    footer: ({ createTime }) => createTime
  },
  /** The maintenance points once more, to be searched by whoever builds them */
  infrastructure: {
    ...maintenancePoints,
    titles: { ...maintenancePoints.titles, list: '基建设施', record: '基建设施' },
    // Asks the same operation as entry 3, with the search text added.
    load: (page, searchFields) => getResult(maintenancePoint.list, { ...page, searchFields }),
    searched: true,
    addText: '添加',
    // Only the record page is replaced. `form` stays that of the spread entry, so adding and
    // changing go to the shared form with `typeId` '3'. The overrides have to follow the spread to
    // take effect.
    record: (id) => ({ path: `${folder}/infrastructure/details/details`, query: { id } }),
    facts: ({ maintenanceTypeName, merchantName }) => [
      ['维保类型', maintenanceTypeName],
      ['施工单位', merchantName]
    ],
    footer: ({ code }) => ['点位编码', code]
  }
}
