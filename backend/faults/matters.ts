/*
 * Takes in reports of faults at facilities and shows them to those who sent them and to those who
 * dispatch them. A Matter keeps the report as it was sent, with ids for facility and people;
 * faultOf and shown look up the names each time it is read. Saving adds a matter with status NEW
 * and notifies everybody for whom mayDispatch holds. The dispatchers' two lists divide the matters
 * by whether they are still NEW.
 */
import type { Fault, Level, MatterReport, FaultReportStatus, FaultReport } from '../../src/areas/faults/tickets/api'
import { maintenanceTitles } from '../../src/shared/maintenance/maintenance.ts'
import { facilityNamed, facilityOf, merchants, scenicSpots, spotName } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { people, personNamed, personOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, numberAt, pageOf, records } from '../records.ts'
import { filterOf, matching } from './ticketSearch.ts'

type Source = 'REPORT' | 'CHECK' | 'SYSTEM'

/**
 * The stored form. Without an assignerId or assignTime, shown gives empty texts in their place.
 */
export interface Matter {
  id: string
  number: string
  status: FaultReportStatus
  source: Source
  reporterId: string
  time: string
  report: MatterReport
  assignerId?: string
  assignTime?: string
}

/**
 * Also feeds the search filters and the level operation, so a text changed here changes in all of
 * them.
 */
export const levels: Record<Level, string> = { NORMAL: '一般', IMPORTANT: '重要', EMERGENCY: '紧急' }
export const sources: Record<Source, string> = { REPORT: '人工上报', CHECK: '维保巡检', SYSTEM: '系统告警' }
const statuses: Record<FaultReportStatus, string> = { NEW: '待派单', ASSIGNED: '已派单', CLOSE: '已关闭', FINISH: '已完成' }

interface Seed {
  facility: string
  title: string
  description: string
  reporter: string
  level?: Level
  source?: Source
}

/** What somebody reported some hours ago. */
export function earlierMatter(id: string, seed: Seed, hours: number): Matter {
  const { facility, title, description, reporter, level = 'NORMAL', source = 'REPORT' } = seed
  // Address, position and spot are copied from the facility, and the title starts with its name:
  // 南门道闸 and 不落杆 give 南门道闸不落杆.
  const { id: facilitiesId, name, address, latitude, longitude, scenicSpotId } = facilityNamed(facility)
  // Taken once, because the number is made from the same time that is stored.
  const time = momentText(hoursAgo(hours))
  const { id: reporterId, phoneNumber: phone } = personNamed(reporter)
  return {
    id,
    number: numberAt('BX', time, id),
    status: 'NEW',
    source,
    reporterId,
    time,
    report: {
      facilitiesId,
      scenicSpotId,
      address,
      latitude,
      longitude,
      phone,
      description,
      title: `${name}${title}`,
      image: photosAt(700 + Number(facilitiesId), 2),
      matterLevel: level,
      maintenanceLogId: null,
      deptId: null
    }
  }
}

const seeds: Seed[] = [
  {
    facility: '北门游客中心2号球机',
    title: '画面中断',
    description: '监控室看不到画面，现场指示灯不亮。',
    reporter: '谢琳',
    level: 'IMPORTANT',
    source: 'SYSTEM'
  },
  { facility: '云湖码头洗手台', title: '漏水', description: '台下水管一直滴水，地面湿滑。', reporter: '王敏' },
  {
    facility: '南门道闸',
    title: '不落杆',
    description: '车辆通过后杆不落下，需人工看守。',
    reporter: '赵建国',
    level: 'EMERGENCY'
  },
  { facility: '花溪广场1号路灯', title: '不亮', description: '晚上七点后仍未亮灯。', reporter: '贺春花' },
  {
    facility: '观景台2号护栏',
    title: '松动',
    description: '靠东侧一段摇晃，已拉警戒线。',
    reporter: '王敏',
    level: 'EMERGENCY'
  }
]

/** Newest first, except that those from which tickets have come follow the others. */
export const matters = records(() => seeds.map((seed, index) => earlierMatter(newId(), seed, 0.6 + 2.3 * index)))

/** What a report and its ticket tell alike. */
export function faultOf({ report, reporterId, time }: Matter): Omit<Fault, 'id'> {
  // May find nothing. The texts taken from the facility then stay empty, while title, address and
  // position still come from the report.
  const facility = facilityOf(report.facilitiesId)
  // No facility or no matching merchant gives an empty text, and that also keeps
  // merchantContractName empty instead of leaving a contract title without a name.
  const contractor = merchants.find(({ id }) => id === facility?.merchantId)?.name ?? ''
  const { title, description, image, address = '', latitude, longitude } = report
  return {
    title,
    description,
    image,
    address,
    latitude,
    longitude,
    firstImage: image.split(',')[0] ?? '',
    facilitiesName: facility?.name ?? '',
    facilitiesTypeName: facility ? maintenanceTitles[facility.codeType] : '',
    scenicSpotName: spotName(report.scenicSpotId),
    ip: facility?.ip ?? '',
    merchantName: contractor,
    buildDate: facility?.buildDate ?? '',
    merchantContractName: contractor && `${contractor}年度维保合同`,
    merchantContractStartTime: facility?.buildDate ?? '',
    merchantContractEndTime: '',
    createUserName: personOf(reporterId).name,
    createTime: time
  }
}

function shown(matter: Matter): FaultReport {
  const { id, number, status, source, report, assignerId, assignTime = '' } = matter
  return {
    id,
    ...faultOf(matter),
    matterNo: number,
    matterStatus: status,
    matterStatusComment: statuses[status],
    matterType: source,
    matterTypeName: sources[source],
    matterTypeComment: sources[source],
    matterLevelComment: levels[report.matterLevel],
    phone: report.phone,
    assignerName: assignerId ? personOf(assignerId).name : '',
    assignTime
  }
}

type ListQuery = { search?: string; params?: string; pageNumber: string; pageSize: string }

function listOf(query: ListQuery, belongs: (matter: Matter) => boolean) {
  // Narrows to what the caller lets through before searching, so neither rows nor totals reveal
  // other matters. The keys in values have to be the ones given to filterOf below, or a chosen
  // filter would have nothing to compare with.
  const rows = matching(matters.filter(belongs), query, ({ number, status, report }) => ({
    texts: [number, report.title, facilityOf(report.facilitiesId)?.name ?? ''],
    values: { matterStatus: status, matterLevel: report.matterLevel }
  }))
  const { content, ...totals } = pageOf(rows, query)
  // Only the rows of the wanted page are turned into full records, which saves the lookups for the
  // rest.
  return { ...totals, content: content.map(shown) }
}

/**
 * Built once and handed out for both searches, the reporter's and the dispatchers'.
 */
const filters = [filterOf('状态', 'matterStatus', statuses), filterOf('优先级别', 'matterLevel', levels)]

export const mayDispatch = (user: Person) => mayUse(user, 'GONGDANJIEDAN')

/**
 * Gives 0 without the right to dispatch, so it can be called for anybody. It counts the same
 * matters that the dispatchers' list shows before any search.
 */
export const toDispatch = (user: Person) => (mayDispatch(user) ? matters.filter(({ status }) => status === 'NEW').length : 0)

export const matterOperations = handlers({
  'api/app/work/workOrderCommonApi/level': () => Object.entries(levels).map(([id, name]) => ({ id: id as Level, name })),
  'api/app/work/matterApi/save'({ data, user, now }) {
    // Checked before an id is drawn or anybody is notified, so a refused report leaves no trace. A
    // title of blanks counts as empty.
    if (!data.title.trim()) throw new Refusal('点位信息不能为空！')
    const id = newId()
    const time = momentText(now)
    // A report that comes with a maintenanceLogId counts as found during a check, any other as
    // sent in by hand.
    const source = data.maintenanceLogId ? 'CHECK' : 'REPORT'
    // The spot named in the report comes first, then that of the facility, then the first spot of
    // all, so the stored report has one even if the facility is unknown.
    const scenicSpotId = data.scenicSpotId ?? facilityOf(data.facilitiesId)?.scenicSpotId ?? scenicSpots[0]!.id
    const report = { ...data, scenicSpotId }
    matters.unshift({ id, number: numberAt('BX', time, id), status: 'NEW', source, reporterId: user.id, time, report })
    // Runs after the matter is in the list, so the id sent along as applyId can already be looked
    // up. Reporters who may dispatch get the notice too.
    for (const dispatcher of people.filter(mayDispatch)) {
      tell(dispatcher, { title: '报修待派单', content: `${user.name}上报：${data.title}`, subType: 'WORK_ORDER', applyId: id })
    }
    return { id }
  },
  'api/app/work/matterApi/searchParams': () => filters,
  'api/app/work/matterApi/list': ({ data, user }) => listOf(data, ({ reporterId }) => reporterId === user.id),
  'api/app/work/matterApi/get'({ data, user }) {
    const matter = found(matters, data.id, '报修单不存在')
    // Reporters may open their own matters and dispatchers any, whatever the status.
    allow(matter.reporterId === user.id || mayDispatch(user))
    return shown(matter)
  },
  'api/app/work/matterAssignApi/searchParam': () => filters,
  'api/app/work/matterAssignApi/merchantList': () => merchants.map(({ id, name }) => ({ text: name, value: id })),
  'api/app/work/matterAssignApi/list'({ data, user }) {
    allow(mayDispatch(user))
    return listOf(data, ({ status }) => status === 'NEW')
  },
  'api/app/work/matterAssignApi/history'({ data, user }) {
    allow(mayDispatch(user))
    // The exact opposite of the list above: a matter moves over as soon as its status is no longer
    // NEW, whether it was assigned, closed or finished.
    return listOf(data, ({ status }) => status !== 'NEW')
  },
  'api/app/work/matterAssignApi/info'({ data, user }) {
    // Needs the right to dispatch even for one's own report; the get operation above is the way
    // for reporters.
    allow(mayDispatch(user))
    return shown(found(matters, data.id, '工单不存在'))
  }
})
