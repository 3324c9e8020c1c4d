/*
 * Runs the general department's checks from the first notes through recording and assessment to
 * the confirmation by the checked departments. Reports sit in one list; save moves them along the
 * steps in next, and the assess operation decides the outcome. Each step adds a node to the
 * report's history and sends notices to whoever has to act or know. Who may see or do something is
 * derived each time from the report's sender, team, leaders and departments, together with its
 * status.
 */
import type {
  CheckReport,
  ReportNode,
  ReportRow,
  ReportStatus,
  ReportToSave
} from '../../src/areas/checks/departmentReports/api'
import { spotName } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, outdated, Refusal } from '../handlers.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { departments, people, personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, numberAt, pageOf, records } from '../records.ts'
import { mattersWith, reviewItemOf, reviewTree } from './catalogue.ts'

interface Node {
  userId: string
  status: ReportNode['status']
  time: string
  remark: string
}

interface Report extends Omit<ReportToSave, 'id'> {
  id: string
  userId: string
  createTime: string
  /**
   * In order of time. The first one is FINISH_INSPECT, which inspectTimeOf relies on; the list is
   * empty while the check is INSPECTING.
   */
  nodes: Node[]
  /** Since it was last sent for assessment */
  urged: boolean
  /** Departments that have confirmed it */
  receivedBy: string[]
}

const statusTexts: Record<ReportStatus, string> = {
  INSPECTING: '进行中',
  RECORDED: '已记录',
  ASSESSING: '待审核',
  ASSESS_SUCCESS: '审核通过',
  ASSESS_FAIL: '审核未通过'
}

const nodeTexts: Record<ReportNode['status'], string> = {
  FINISH_INSPECT: '完成检查',
  SUBMIT_ASSESS: '提交审核',
  ASSESS_SUCCESS: '审核通过',
  ASSESS_FAIL: '审核不通过',
  REPORT_RECEIVED: '收到报告'
}

const idsOf = (names: string) => names.split(' ').map((name) => personNamed(name).id)
/**
 * The name has to match a department exactly, otherwise reading the id throws.
 */
const deptNamed = (name: string) => departments.find(({ deptName }) => deptName === name)!.id

/**
 * The keys of scores are positional ids from the catalogue, such as 3-2-1 for 护栏松动, and the values
 * are the points taken off.
 */
type Finding = [department: string, remark: string, photos: number, scores: Record<string, number>]

const findings: Finding[] = [
  ['安保部', '北门岗亭旁灭火器过期1具，一名安保员未佩戴工牌，当场提醒。', 2, { '2-1-2': 1, '3-1-2': 2 }],
  ['保洁部', '主广场地面有少量纸屑，15分钟内已清理。', 1, { '1-1-1': 1 }],
  ['工程维保部', '西线步道护栏松动约2米，已拉警戒带。', 3, { '3-2-1': 3, '3-2-2': 1 }]
]

/**
 * Builds a seeded report together with the history its status implies. For an assessed report,
 * leaders is also looked up as one person for the last node, so it must then hold a single name,
 * although idsOf would accept several separated by spaces.
 */
function reportOf(sender: string, leaders: string, hours: number, status: ReportStatus, found: Finding[]): Report {
  const way: [ReportNode['status'], string, string][] = [['FINISH_INSPECT', sender, '']]
  if (!['INSPECTING', 'RECORDED'].includes(status)) way.push(['SUBMIT_ASSESS', sender, ''])
  if (status === 'ASSESS_SUCCESS') way.push([status, leaders, ''])
  if (status === 'ASSESS_FAIL') way.push([status, leaders, '缺少整改前后的对比照片，请补充后再提交。'])
  return {
    id: newId(),
    userId: personNamed(sender).id,
    createTime: momentText(hoursAgo(hours)),
    status,
    leaderIds: idsOf(leaders),
    inspectorIds: idsOf('吴倩 郑晓'),
    recorderIds: idsOf('郑晓'),
    scenicSpotId: `${1 + (hours % 3)}`,
    items: found.map(([department, remark, photos, scores], index) => ({
      title: `检查项目${index + 1}`,
      deptId: deptNamed(department),
      remark,
      image: photosAt(820 + 10 * index + (hours % 7), photos),
      logItemScore: Object.entries(scores).map(([reviewItemId, score]) => ({ reviewItemId, score }))
    })),
    nodes:
      status === 'INSPECTING'
        ? []
        : way.map(([step, name, remark], index) => ({
            userId: personNamed(name).id,
            status: step,
            time: momentText(hoursAgo(hours - 1 - index / 2)),
            remark
          })),
    urged: false,
    receivedBy: []
  }
}

/** Newest first. */
const reports = records(() => [
  reportOf('李清', '高云山', 3, 'INSPECTING', findings.slice(1, 2)),
  reportOf('林静', '李清', 5, 'ASSESSING', findings),
  reportOf('李清', '高云山', 20, 'RECORDED', findings.slice(1)),
  reportOf('李清', '高云山', 28, 'ASSESSING', findings.slice(2)),
  reportOf('林静', '高云山', 50, 'ASSESS_SUCCESS', findings),
  reportOf('李清', '高云山', 74, 'ASSESS_FAIL', findings.slice(1)),
  ...Array.from({ length: 12 }, (_, week) =>
    reportOf('林静', '李清', 168 * (week + 1), 'ASSESS_SUCCESS', findings.slice(week % 2))
  )
])

/**
 * The sender comes first, and the Set keeps somebody with several roles from appearing, and being
 * told, twice. Membership is tested by object identity, so personOf has to return the same object
 * that stands for the user.
 */
const teamOf = ({ userId, leaderIds, inspectorIds, recorderIds }: Report) =>
  [...new Set([userId, ...leaderIds, ...inspectorIds, ...recorderIds])].map(personOf)
const isSender = (report: Report, { id }: Person) => report.userId === id
const isInTeam = (report: Report, user: Person) => teamOf(report).includes(user)
/** Nobody assesses a report of their own. */
const assessorsOf = ({ userId, leaderIds }: Report) => leaderIds.filter((id) => id !== userId).map(personOf)
/**
 * True for everybody in a department that at least one item names.
 */
const concerns = ({ items }: Report, { deptId }: Person) => items.some((item) => item.deptId === deptId)
/** The checked departments get what has been found good. */
const isFor = (report: Report, user: Person) => report.status === 'ASSESS_SUCCESS' && concerns(report, user)
/**
 * Kept per department, so one confirmation counts for all its members.
 */
const isReceived = ({ receivedBy }: Report, { deptId }: Person) => receivedBy.includes(deptId)
/**
 * Heads are those led directly by the first entry in people, so the order of that list matters
 * here. Only they can confirm a report for their department.
 */
const headsOf = (report: Report) => people.filter((person) => concerns(report, person) && person.leaderId === people[0]!.id)

const reportWith = (id: string) => found(reports, id, '检查报告不存在')
const titleOf = ({ scenicSpotId, createTime }: Report) => `${spotName(scenicSpotId)}综合检查 ${createTime.slice(5, 10)}`
/**
 * Falls back to the creation time as long as the check is unfinished and has no nodes.
 */
const inspectTimeOf = ({ nodes, createTime }: Report) => nodes[0]?.time ?? createTime

/**
 * Scores may still be text or empty, hence Number, which turns an empty one into 0. The three
 * seeded findings hold 1, 2, 1, 3 and 1, which reads 共5项，扣8分.
 */
function resultOf({ items }: Report) {
  const scores = items.flatMap(({ logItemScore }) => logItemScore.map(({ score }) => Number(score)))
  return scores.length ? `共${scores.length}项，扣${scores.reduce((sum, score) => sum + score, 0)}分` : ''
}

/**
 * Turns a stored report into the full answer, replacing ids with people, names and catalogue
 * texts. The score given in the report is spread after the catalogue entry so that it overrides
 * the one there; the other way round, a chosen score would be lost.
 */
function shown(report: Report, user: Person): CheckReport {
  const { id, status, items, nodes, createTime, scenicSpotId } = report
  const refsOf = (ids: string[]) => ids.map((each) => userRefOf(personOf(each)))
  return {
    id,
    status,
    createTime,
    scenicSpotId,
    title: titleOf(report),
    code: numberAt('ZHJC', createTime, id),
    statusComment: statusTexts[status],
    showButton: isSender(report, user),
    isAllowUrging: status === 'ASSESSING' && isSender(report, user) && !report.urged,
    inspectTime: inspectTimeOf(report),
    leaders: refsOf(report.leaderIds),
    inspectors: refsOf(report.inspectorIds),
    recorders: refsOf(report.recorderIds),
    scenicSpotName: spotName(scenicSpotId),
    items: items.map(({ logItemScore, deptId, ...item }) => ({
      ...item,
      deptId,
      deptName: departments.find((department) => department.id === deptId)?.deptName ?? '',
      logItemScore: logItemScore.map(({ reviewItemId, score }) => ({ ...reviewItemOf(reviewItemId), score }))
    })),
    nodes: nodes.map(({ userId, status: step, time, remark }) => {
      const { name: userName, avatar } = personOf(userId)
      return { userName, avatar, createTime: time, status: step, statusComment: nodeTexts[step], remark }
    })
  }
}

function rowOf(report: Report): ReportRow {
  // Reuses shown with the sender as the user. That choice has no effect on the row, because none
  // of the fields taken here depend on who is asking.
  const { id, title, code, status, statusComment, inspectors } = shown(report, personOf(report.userId))
  const inspectUsers = inspectors.map(({ name }) => name).join('、')
  return { id, title, code, status, statusComment, inspectUsers, result: resultOf(report), time: inspectTimeOf(report) }
}

const receiptOf = (report: Report, user: Person) =>
  isReceived(report, user)
    ? ({ status: 'CONFIRMED', statusComment: '已确认' } as const)
    : ({ status: 'UNCONFIRMED', statusComment: '待确认' } as const)

interface Wanted {
  pageNumber: string
  pageSize: string
  status?: string
  searchText?: string
  scenicSpotId?: string
}

function listOf(
  some: Report[],
  show: (report: Report) => ReportRow,
  { status, searchText = '', scenicSpotId, ...page }: Wanted
) {
  // The spot is filtered on the report because rows do not carry it. Status and text are filtered
  // on the finished row, so confirmedList, which overwrites the status with that of the receipt,
  // is filtered by CONFIRMED or UNCONFIRMED. Paging comes last, so it works on what the filters
  // leave.
  const wanted = some
    .filter((report) => !scenicSpotId || report.scenicSpotId === scenicSpotId)
    .map(show)
    .filter((row) => (!status || row.status === status) && `${row.title}${row.code}${row.inspectUsers}`.includes(searchText))
  return pageOf(wanted, page)
}

/** What a finished check lacks, in words. */
function missing({ leaderIds, inspectorIds, recorderIds, scenicSpotId, items }: ReportToSave): string | undefined {
  if (!leaderIds.length) return '请选择带队领导！'
  if (!inspectorIds.length) return '请选择检查人员！'
  if (!recorderIds.length) return '请选择记录人员！'
  if (!scenicSpotId) return '请选择所属景区！'
  // Stops at the first gap, so one message is shown at a time, naming the item by its title.
  for (const { title, logItemScore, deptId } of items) {
    if (!logItemScore.length) return `【${title}】项目描述尚未填写！`
    // An empty score needs its own test because Number turns it into 0, which would pass. Writing
    // the comparison negated also catches text that is not a number, as NaN is never >= 0.
    if (logItemScore.some(({ score }) => score === '' || !(Number(score) >= 0))) return `【${title}】分值尚未填写！`
    if (!deptId) return `【${title}】相关部门尚未填写！`
  }
  return undefined
}

/**
 * Which status a save may set from the current one. Unfinished and recorded checks can be saved
 * again unchanged, and a failed one can only be sent for assessment again. ASSESSING has no
 * entries because its outcome is set by the assess operation and not by a save.
 */
const next: Record<ReportStatus, ReportStatus[]> = {
  INSPECTING: ['INSPECTING', 'RECORDED'],
  RECORDED: ['RECORDED', 'ASSESSING'],
  ASSESSING: [],
  ASSESS_SUCCESS: [],
  ASSESS_FAIL: ['ASSESSING']
}

function tellOf(report: Report, readers: Person[], subType: 'INSPECT' | 'ASSESS' | 'ADMIN' | 'INSPECT_DETAILS', words: string) {
  for (const reader of readers) {
    tell(reader, { title: '综合部检查', content: `${titleOf(report)}${words}`, subType, applyId: report.id })
  }
}

/** Lets the others of the team know. */
const tellTeam = (report: Report, user: Person, words: string) =>
  tellOf(
    report,
    teamOf(report).filter((member) => member !== user),
    'INSPECT_DETAILS',
    words
  )

/**
 * Creates a report or updates a known one. The id is split off so that Object.assign cannot
 * overwrite it, and all refusals come before the first change, so a refused save leaves the report
 * as it was.
 */
function save({ id, ...data }: ReportToSave, user: Person, time: string): Report {
  allow(mayUse(user, 'ZONGHEBUJIANCHA'))
  const known = id ? reportWith(id) : undefined
  if (known) allow(isInTeam(known, user))
  // A new report is treated as INSPECTING, so it can start as INSPECTING or RECORDED but cannot be
  // sent for assessment straight away.
  allow(next[known?.status ?? 'INSPECTING'].includes(data.status), outdated)
  // A check in progress may have gaps; they are looked for once it is to be recorded or assessed.
  const lack = data.status === 'INSPECTING' ? undefined : missing(data)
  if (lack) throw new Refusal(lack)
  const report: Report = known ?? {
    ...data,
    id: newId(),
    userId: user.id,
    createTime: time,
    nodes: [],
    urged: false,
    receivedBy: []
  }
  if (data.status === 'ASSESSING') {
    // Any member of the team may save, but submitting is left to the sender.
    allow(isSender(report, user))
    // The submitted leaders are not in the report yet, so both are merged for the test. A sender
    // who is the only leader would leave nobody to assess it.
    allow(assessorsOf({ ...report, ...data }).length > 0, '请选择本人以外的带队领导，由其审核')
  }
  // Has to be read before Object.assign, which changes the status of known, the same object as
  // report.
  const before = known?.status
  if (known) Object.assign(known, data)
  else reports.unshift(report)

  // Only the first save as RECORDED adds the node and tells the team; saving a recorded check
  // again changes its data quietly.
  if (data.status === 'RECORDED' && before !== 'RECORDED') {
    report.nodes.push({ userId: user.id, status: 'FINISH_INSPECT', time, remark: '' })
    tellTeam(report, user, '已完成，请查看')
  }
  if (data.status === 'ASSESSING') {
    // Each new submission allows one more urging, also after a failed assessment.
    report.urged = false
    report.nodes.push({ userId: user.id, status: 'SUBMIT_ASSESS', time, remark: '' })
    tellOf(report, assessorsOf(report), 'ASSESS', '等待您审核')
  }
  return report
}

export const checkReportOperations = handlers({
  'api/app/inspect/generalDepartmentInspectApi/inspectList'({ data, user }) {
    const { type, startDate, endDate, ...wanted } = data
    const own = reports.filter((report) => {
      // Days are compared as text, which works for YYYY-MM-DD. Both ends of the range are
      // included, and a missing end leaves that side open.
      const day = inspectTimeOf(report).slice(0, 10)
      const isOn = (!startDate || startDate <= day) && (!endDate || day <= endDate)
      const isReceived =
        report.status !== 'INSPECTING' && !isSender(report, user) && (isInTeam(report, user) || isFor(report, user))
      // ACCEPT shows what others have sent to the user, any other type what the user sent, and no
      // type shows both.
      return isOn && (type === 'ACCEPT' ? isReceived : isSender(report, user) || (!type && isReceived))
    })
    return listOf(own, rowOf, wanted)
  },
  'api/app/inspect/generalDepartmentInspectApi/getLogById'({ data, user }) {
    const report = reportWith(data.id)
    allow(isInTeam(report, user) || isFor(report, user))
    return shown(report, user)
  },
  'api/app/inspect/generalDepartmentInspectApi/save': ({ data, user, now }) => ({ id: save(data, user, momentText(now)).id }),
  'api/app/inspect/generalDepartmentInspectApi/urging'({ data, user }) {
    const report = reportWith(data.id)
    allow(isSender(report, user))
    allow(report.status === 'ASSESSING' && !report.urged, '已催办，请耐心等待')
    report.urged = true
    tellOf(report, assessorsOf(report), 'ASSESS', '等待您审核，请尽快处理')
    return null
  },
  'api/app/inspect/generalDepartmentInspectApi/getReviewItemTree': () => reviewTree,
  'api/app/inspect/generalDepartmentInspectApi/getReviewItemDetails': ({ data }) => data.reviewItemIds.map(reviewItemOf),
  'api/app/inspect/generalDepartmentInspectAssessApi/assessList'({ data, user }) {
    // Reports already decided stay in the assessor's list beside the pending ones.
    const isAssessed = ({ status }: Report) => !['INSPECTING', 'RECORDED'].includes(status)
    return listOf(
      reports.filter((report) => isAssessed(report) && assessorsOf(report).includes(user)),
      rowOf,
      data
    )
  },
  'api/app/inspect/generalDepartmentInspectAssessApi/assess'({ data, user, now }) {
    const report = reportWith(data.id)
    allow(assessorsOf(report).includes(user))
    // A decision is possible once per submission, since it moves the report out of ASSESSING.
    allow(report.status === 'ASSESSING', outdated)
    report.status = data.status
    report.nodes.push({ userId: user.id, status: data.status, time: momentText(now), remark: data.remark })
    tellOf(
      report,
      [personOf(report.userId)],
      'INSPECT',
      data.status === 'ASSESS_SUCCESS' ? '已审核通过' : '审核未通过，请修改后重新提交'
    )
    // Heads are told after a success only, the status from which isFor lets the checked
    // departments open the report.
    if (data.status === 'ASSESS_SUCCESS') tellOf(report, headsOf(report), 'ADMIN', '已发布，请确认收到')
    return null
  },
  'api/app/inspect/generalDepartmentInspectReportApi/confirmedList'({ data, user }) {
    allow(mayUse(user, 'BAOGAOGUANLI'))
    return listOf(
      reports.filter((report) => isFor(report, user)),
      (report) => ({ ...rowOf(report), ...receiptOf(report, user) }),
      data
    )
  },
  'api/app/inspect/generalDepartmentInspectReportApi/getLogByIdAndCurrentDept'({ data, user }) {
    const report = reportWith(data.id)
    allow(isFor(report, user))
    const { status: itemStatus, statusComment: itemStatusComment } = receiptOf(report, user)
    return { ...shown(report, user), itemStatus, itemStatusComment }
  },
  'api/app/inspect/generalDepartmentInspectReportApi/reportReceived'({ data, user, now }) {
    const report = reportWith(data.id)
    // Seeing a report takes membership of a checked department, while confirming it also takes
    // being its head.
    allow(isFor(report, user) && headsOf(report).includes(user))
    allow(!isReceived(report, user), '您的部门已确认收到')
    report.receivedBy.push(user.deptId)
    report.nodes.push({ userId: user.id, status: 'REPORT_RECEIVED', time: momentText(now), remark: '' })
    tellOf(report, [personOf(report.userId)], 'INSPECT', `已由${user.deptName}确认收到`)
    return null
  },
  'api/app/inspect/generalDepartmentCheckLogApi/saveCheck'({ data: { leaderIds, userIds }, user, now }) {
    // Starts a check with just leaders and inspectors. The missing recorder and spot are accepted
    // because save does not look for gaps while the status is INSPECTING.
    const team = { leaderIds, inspectorIds: userIds, recorderIds: [] }
    return { id: save({ ...team, scenicSpotId: '', items: [], status: 'INSPECTING' }, user, momentText(now)).id }
  },
  'api/app/inspect/generalDepartmentCheckLogApi/checkItem': ({ data }) => mattersWith(data.search ?? ''),
  'api/app/inspect/generalDepartmentCheckLogApi/saveCheckItem'({ data, user }) {
    const { checkLogId, itemId: reviewItemId, depts, remark, image } = data
    const report = reportWith(checkLogId)
    const { items } = report
    allow(isInTeam(report, user))
    allow(report.status === 'INSPECTING', outdated)
    // Looked up before the loop, so an unknown item is refused before anything is added.
    const { score } = reviewItemOf(reviewItemId)
    for (const { deptId, pass } of depts) {
      // Numbered by how many items the report already has: with two present, the next is 检查项目3. A
      // matter noted for two departments becomes two items.
      const title = `检查项目${items.length + 1}`
      // A pass takes off 0. Otherwise the catalogue score is used, which is empty for SEGMENT and
      // UNFIXED items; those have to be filled in before the check can be recorded, as missing
      // refuses empty scores.
      items.push({ title, deptId, remark, image, logItemScore: [{ reviewItemId, score: pass ? 0 : score }] })
    }
    return null
  }
})
