/*
 * Records patrols of two sorts: walks along a fixed line, saved whole once finished, and free
 * safety or road patrols, recorded as they go. A free patrol begins with `saveStart`, gains points
 * through `saveInspectionLogPoint`, can be previewed with `endSearchInspectionLog` and is finished
 * by `saveEnd` or removed by `delete`. Both sorts share `logs`, where a missing `type` marks a
 * line walk and a missing `endTime` a patrol still going on. The first entry in `userIds` owns a
 * running patrol; reading is also open to the other participants and to those who lead them.
 */
import type { InspectionType, PatrolLog, PatrolPoint, PatrolType } from '../../src/areas/patrols/walks/api'
import type { MapPoint } from '../../src/core/points'
import { oneOf } from '../chance.ts'
import { storeText, videoAt } from '../files.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { addressAt } from '../map/geocoding.ts'
import { roads } from '../map/places.ts'
import { along } from '../map/ways.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { lineOf, lines } from './patrolLines.ts'
import { leads, personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'
import { writeReport } from './patrolReport.ts'

interface LineWalk {
  inspectionLineId: string
  inspectionTypeId: string
  remark: string
}

/**
 * Either `type` or `line` is set, and `shown` relies on that to choose its form. `mileage` is the
 * number 0 at the start and may be text such as '3.00' later.
 */
interface Log {
  id: string
  /** Missing when a line was followed */
  type?: PatrolType
  line?: LineWalk
  userIds: string[]
  startTime: string
  /** Missing while the patrol goes on */
  endTime?: string
  steps: number
  mileage: string | number
  points: PatrolPoint[]
  track: string[]
  report?: string
}

const icon = (name: string, colour: string) =>
  storeText(
    `${name}.svg`,
    'image/svg+xml',
    `<svg xmlns="http://www.w3.org/2000/svg" width="37" height="38" viewBox="0 0 37 38"><path d="M18.5 2 35 31H2z" fill="${colour}" stroke="#fff" stroke-width="3" stroke-linejoin="round"/><path d="M18.5 12v9m0 4v.5" stroke="#fff" stroke-width="3.4" stroke-linecap="round"/></svg>`
  )

/**
 * Type ids run from 11 to 13 for safety and from 21 to 25 for roads, so the two sets do not
 * overlap. The first type of each kind also lends its icon to points that match no type.
 */
const kinds: Record<PatrolType, { name: string; types: (InspectionType & { icon: string })[] }> = {
  SAFETY: {
    name: '安全巡查',
    types: [
      { id: '11', name: '一般风险', icon: icon('low', '#3370ff') },
      { id: '12', name: '较大风险', icon: icon('high', '#ff8300') },
      { id: '13', name: '重大风险', icon: icon('grave', '#f5564a') }
    ]
  },
  ROAD: {
    name: '道路巡查',
    types: ['路面破损', '护栏松动', '排水不畅', '障碍物', '标识缺失'].map((name, index) => ({
      id: `${21 + index}`,
      name,
      icon: icon('road', '#ff8300')
    }))
  }
}

const lineTypes: InspectionType[] = ['日常巡检', '夜间巡检', '节假日巡检', '防火巡检'].map((name, index) => ({
  id: `${index + 1}`,
  name
}))

/**
 * The T turns the text into a form that `Date.parse` reads as local time. Results are whole
 * minutes, 90 seconds giving 2, and an end before the start gives 0.
 */
const minutes = (start: string, end: string) =>
  Math.max(Math.round((Date.parse(end.replace(' ', 'T')) - Date.parse(start.replace(' ', 'T'))) / 60_000), 0)

/**
 * Counts 0.75 metres to a step, so 4000 steps are '3.00'.
 */
const kilometres = (steps: number) => ((steps * 0.75) / 1000).toFixed(2)

function patrolPoint(
  place: MapPoint,
  image: string,
  type: PatrolType,
  typeIds: string[],
  remark: string,
  time: string
): PatrolPoint {
  // Keeps the order of `kinds`, not that of `typeIds`, and drops unknown ids. The first match
  // decides the icon.
  const types = kinds[type].types.filter(({ id }) => typeIds.includes(id))
  // Several files arrive in one string, parted by commas. Splitting an empty string would give one
  // blank entry, hence the test.
  const media = image ? image.split(',') : []
  const isVideo = (file: string) => /\.(mp4|mov|avi)$/i.test(file)
  // `imageType` follows the first file alone, while the list below judges each file. A video's
  // cover is its own address with another ending: clip.mp4 gives clip.jpg.
  return {
    ...place,
    image,
    icon: types[0]?.icon ?? kinds[type].types[0]!.icon,
    address: addressAt(place),
    remark,
    createTime: time,
    imageType: media[0] && isVideo(media[0]) ? 2 : 1,
    pointDets: types.map(({ name }, index) => ({ seq: index + 1, inspectionTypeName: name })),
    imageVoList: media.map((url) => ({
      ...place,
      type: isVideo(url) ? 'video' : 'image',
      url,
      coverUrl: isVideo(url) ? url.replace(/\w+$/, 'jpg') : undefined
    }))
  }
}

const guards = ['王敏', '赵建国', '孙浩', '何伟', '罗志刚', '唐峰']
const remarks = ['已设置警示锥，等待处理', '已通知维保部门', '', '游客较多，需增派人手疏导']
const routes = [roads.lakeLoop, roads.mountain, roads.main, roads.westLoop]

const linePatrol = (index: number): Log => {
  // Takes the first seven lines in turn, which leaves out the disabled one in eighth place among
  // the starting lines.
  const line = lines[index % 7]!
  // The reverse of `kilometres`: a line of 3.00 km takes 4000 steps.
  const steps = Math.round((Number(line.lineLength) * 1000) / 0.75)
  const start = hoursAgo(20 + 26 * index)
  // The two guards come from separate parts of `guards`, the first two and the last four, so
  // nobody is paired with himself. `useTime` is in hours, hence the factor of 3,600,000
  // milliseconds.
  return {
    id: newId(),
    line: {
      inspectionLineId: line.id,
      inspectionTypeId: oneOf(lineTypes, index).id,
      remark: remarks[index % remarks.length]!
    },
    userIds: [guards[index % 3 ? 0 : 1]!, guards[2 + (index % 4)]!].map((name) => personNamed(name).id),
    startTime: momentText(start),
    endTime: momentText(new Date(start.getTime() + Number(line.useTime) * 3_600_000)),
    steps,
    mileage: kilometres(steps),
    points: line.pointList,
    track: []
  }
}

/**
 * Takes the kind first and returns a maker by index, the form that `several` calls.
 */
const freePatrol =
  (type: PatrolType) =>
  (index: number): Log => {
    // Road patrols start one route further on, so the two kinds do not walk the same route at the
    // same index.
    const track = along(routes[(index + (type === 'ROAD' ? 1 : 0)) % routes.length]!, [0.05, 0.6], 4, 1.5)
    const start = hoursAgo(9 + 31 * index)
    // Allows 3 seconds for each point of the track: 400 points make 20 minutes, and a share of 0.5
    // falls 10 minutes after the start.
    const timeAt = (share: number) => momentText(new Date(start.getTime() + share * track.length * 3000))
    const steps = Math.round((track.length * 4) / 0.75)
    // The third patrol of each kind has no points, which gives an example of one where nothing was
    // found.
    const points = [0.2, 0.5, 0.85].slice(0, index === 2 ? 0 : 3).map((share, point) => {
      const image = point === 1 ? videoAt(700 + index) : `${photoAt(700 + index * 3 + point)},${photoAt(760 + index)}`
      const found = oneOf(kinds[type].types, index, point).id
      return patrolPoint(
        track[Math.round(share * track.length)]!,
        image,
        type,
        [found],
        oneOf(remarks, index, point),
        timeAt(share)
      )
    })
    return {
      id: newId(),
      type,
      userIds: [guards[index % 2]!, guards[2 + (index % 4)]!].map((name) => personNamed(name).id),
      startTime: momentText(start),
      endTime: timeAt(1),
      steps,
      mileage: kilometres(steps),
      points,
      track: track.map(({ longitude, latitude }) => `${longitude},${latitude}`)
    }
  }

const several = (count: number, make: (index: number) => Log) => Array.from({ length: count }, (_, index) => make(index))

/** Newest first. */
const logs = records(() => [
  ...several(14, linePatrol),
  ...several(12, freePatrol('SAFETY')),
  ...several(6, freePatrol('ROAD'))
])

/** Their own, and those of the people they lead. */
const maySee = (user: Person, { userIds }: Log) => userIds.some((id) => id === user.id || leads(user, personOf(id)))

/**
 * For reading. Changes to a running patrol go through `underWay`, which asks for the owner.
 */
function logOf(id: string, user: Person): Log {
  const log = found(logs, id, '巡查记录不存在')
  allow(maySee(user, log))
  return log
}

function shown({ id, type, line, userIds, startTime, endTime = '', mileage, points, track, report }: Log): PatrolLog {
  const people = userIds.map((id) => userRefOf(personOf(id)))
  const shared = { id, startTime, endTime, mileage, userList: people, pointList: points }
  if (type) {
    // A patrol still going on has no end, so its start stands in and the time used is 0.
    return {
      ...shared,
      title: `${startTime.slice(0, 10)} ${kinds[type].name}`,
      useTime: minutes(startTime, endTime || startTime),
      userNames: people.map(({ name }) => name).join('、'),
      inspectionReport: report,
      lonLatPointList: track
    }
  }
  // Without a `type` the log must hold a `line`; the assertion depends on it.
  const { inspectionLineId, inspectionTypeId, remark } = line!
  const walked = lineOf(inspectionLineId)
  // `points` is the route as the line now has it, while `pointList` holds what was recorded on the
  // walk.
  return {
    ...shared,
    inspectionLineName: walked.name,
    inspectionTypeName: lineTypes.find(({ id }) => id === inspectionTypeId)?.name,
    pointNum: points.length,
    remark,
    points: walked.points
  }
}

/**
 * Looks at the first participant alone, so somebody who merely joined is not offered the patrol to
 * resume. New logs go in front, so the newest match is found.
 */
const openPatrol = (type: PatrolType, { id }: Person) =>
  logs.find((log) => log.type === type && !log.endTime && log.userIds[0] === id)

/** The user's own patrol, while it goes on. */
function underWay(id: string, { id: userId }: Person): Log {
  const log = found(logs, id, '巡查不存在')
  allow(log.userIds[0] === userId)
  // Ending or deleting on one device makes later calls from another fail here or at the lookup, so
  // a finished patrol cannot be altered through these steps.
  if (log.endTime) throw new Refusal('巡查已在别处结束，请返回重新开始')
  return log
}

export const patrolOperations = handlers({
  'api/app/work/inspectionLogApi/inspectionLineList'({ data, user }) {
    const { content, ...totals } = pageOf(
      lines.filter(({ status }) => status === 'NORMAL'),
      data
    )
    // Counts the walks in which the user took part, whoever else was along.
    const walks = (lineId: string) =>
      logs.filter(({ line, userIds }) => line?.inspectionLineId === lineId && userIds.includes(user.id)).length
    return {
      ...totals,
      content: content.map(({ id, name, lineLength, pointList }) => ({
        id,
        name,
        lineLength,
        pointNum: pointList.length,
        logNum: walks(id)
      }))
    }
  },
  'api/app/work/inspectionLogApi/getInspectionLine': ({ data }) => ({ points: lineOf(data.id).points }),
  'api/app/work/inspectionLogApi/inspectionTypeList': ({ data: { type } }) =>
    type ? kinds[type].types.map(({ id, name }) => ({ id, name })) : lineTypes,
  'api/app/work/inspectionLogApi/save'({ data }) {
    const { inspectionLineId, inspectionTypeId, remark, userIds, startTime, endTime, steps, mileage, pointList } = data
    // Called for its error alone: an unknown line is refused before anything is stored, as `shown`
    // would fail on it later.
    lineOf(inspectionLineId)
    if (!userIds.length) throw new Refusal('请选择巡检人员')
    logs.unshift({
      id: newId(),
      line: { inspectionLineId, inspectionTypeId, remark },
      userIds,
      startTime,
      endTime,
      steps,
      mileage,
      points: pointList,
      track: []
    })
    return null
  },
  'api/app/work/inspectionLogApi/list'({ data, user }) {
    // An absent or empty type becomes undefined and so matches the line walks. Patrols still going
    // on are left out.
    const wanted = logs.filter((log) => log.type === (data.type || undefined) && log.endTime && maySee(user, log))
    const { content, ...totals } = pageOf(wanted, data)
    return {
      ...totals,
      content: content.map((log) => ({ ...shown(log), points: undefined, pointList: undefined, lonLatPointList: undefined }))
    }
  },
  'api/app/work/inspectionLogApi/get': ({ data, user }) => shown(logOf(data.id, user)),
  'api/app/work/inspectionLogApi/checkSafetyInspectionLog'({ data, user }) {
    const open = openPatrol(data.type, user)
    if (!open) return null
    // Gives a client that returns to an open patrol its id and the marks already on the map.
    return { id: open.id, pointList: open.points.map(({ latitude, longitude, icon }) => ({ latitude, longitude, icon })) }
  },
  'api/app/work/inspectionLogApi/saveStart'({ data: { type }, user, now }) {
    const id = newId()
    logs.unshift({ id, type, userIds: [user.id], startTime: momentText(now), steps: 0, mileage: 0, points: [], track: [] })
    return { id }
  },
  'api/app/work/inspectionLogApi/delete'({ data, user }) {
    // `indexOf` compares by identity, so `underWay` must return the stored object and not a copy.
    logs.splice(logs.indexOf(underWay(data.id, user)), 1)
    return null
  },
  'api/app/work/inspectionLogApi/saveInspectionLogPoint'({ data, user, now }) {
    // Clients may send one `inspectionTypeId` or a list; the single id is wrapped so that the rest
    // handles a list.
    const { inspectionLogId, latitude, longitude, image, inspectionTypeId, typeIds = [inspectionTypeId ?? ''], remark } = data
    const log = underWay(inspectionLogId, user)
    // One known id is enough to pass. Unknown ones beside it are dropped later by `patrolPoint`.
    if (!typeIds.some((id) => kinds[log.type!].types.some((type) => type.id === id))) {
      throw new Refusal(log.type === 'ROAD' ? '请选择道路异常描述' : '请选择安全风险等级')
    }
    const point = patrolPoint({ latitude, longitude }, image, log.type!, typeIds, remark, momentText(now))
    log.points.push(point)
    return { icon: point.icon! }
  },
  'api/app/work/inspectionLogApi/endSearchInspectionLog'({ data, user, now }) {
    // Works out a summary and stores nothing, so the patrol stays open and can go on until
    // `saveEnd`.
    const { id, startTime, points } = underWay(data.inspectionLogId, user)
    const endTime = momentText(now)
    return {
      id,
      createTime: startTime,
      endTime,
      useTime: minutes(startTime, endTime),
      mileage: kilometres(Number(data.steps)),
      inspectionNum: points.length
    }
  },
  'api/app/work/inspectionLogApi/saveEnd'({ data, user }) {
    const { id = '', endTime, mileage, steps, lonLatPointList, userIds } = data
    const log = underWay(id, user)
    const others = userIds.filter((other) => other !== user.id)
    // The owner must stay first, because `openPatrol` and `underWay` look there. If user 5 sends
    // [7, 5], the filter leaves [7] and the log holds [5, 7]. Setting `endTime` is what closes the
    // patrol.
    Object.assign(log, { endTime, mileage, steps, track: lonLatPointList, userIds: [user.id, ...others] })
    return null
  },
  'api/app/work/inspectionLogApi/createReport'({ data, user }) {
    const log = logOf(data.id, user)
    const { title = '', useTime, userNames } = shown(log)
    // Numbers the points from 1 in the order they were recorded, with the names of their types
    // joined on one line.
    const found = log.points.map(
      ({ address, pointDets = [] }, index) =>
        `${index + 1}. ${address}：${pointDets.map(({ inspectionTypeName }) => inspectionTypeName).join('、')}`
    )
    // The title must come first, since `writeReport` uses the first line in the file name. A
    // repeated call replaces the earlier report address.
    log.report = writeReport([
      title,
      `巡查用时：${useTime}分钟`,
      `里程约为：${log.mileage}KM`,
      `参与巡查：${userNames}`,
      ...found
    ])
    return null
  }
})
