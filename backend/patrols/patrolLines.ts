/*
 * Keeps the lines that guards patrol, and lets managers list, add, enable and disable them. The
 * starting lines are cut from the roads of the map, and their length, duration and photos are
 * reckoned from the resulting way. `lines` is the shared store: the handlers here change it, and
 * patrols.ts reads it and looks lines up through `lineOf`.
 */
import type { LineStatus, PatrolLine } from '../../src/areas/patrols/lines/api'
import { getLength, readPoints, writePoints } from '../../src/core/points.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { roads, type GroundPoint } from '../map/places.ts'
import { along } from '../map/ways.ts'
import { hoursAgo, momentText } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { allowName, found, newId, pageOf, records } from '../records.ts'

const statusTexts: Record<LineStatus, string> = { NORMAL: '正常', DISABLED: '停用' }

/**
 * `part` gives the stretch of the road as shares of it, so two lines can divide one road, as the
 * lake loop is divided at 0.62. Keep the newest first, since `createTime` is reckoned from the
 * position.
 */
const seeds: [name: string, road: GroundPoint[], part: [from: number, to: number], userNum: number, status?: LineStatus][] = [
  ['环湖西线', roads.lakeLoop, [0.62, 1], 2],
  ['北门片区巡逻线', roads.main, [0.27, 0.55], 2],
  ['环湖东线', roads.lakeLoop, [0, 0.62], 3],
  ['云岭登山步道', roads.mountain, [0, 1], 2],
  ['办公区夜巡线', roads.westLoop, [0, 0.35], 1],
  ['西山防火线', roads.westLoop, [0.35, 1], 2],
  ['南门片区巡逻线', roads.south, [0.2, 0.5], 2],
  ['南北连接线', roads.south, [0.5, 1], 1, 'DISABLED'],
  ['东线停车场巡逻线', roads.east, [0, 0.3], 1],
  ['东线外围巡逻线', roads.east, [0.3, 1], 2],
  ['索道下站夜巡线', roads.main, [0.7, 1], 1],
  ['西门外围巡逻线', roads.west, [0, 1], 2]
]

/** Newest first. */
export const lines = records(() =>
  seeds.map(([name, road, part, userNum, status = 'NORMAL'], index): PatrolLine => {
    const way = along(road, part, 15)
    // Length is kept in kilometres and duration in hours at 3 km/h: 4500 metres give '4.50' and
    // '1.50'.
    const metres = getLength(way)
    // Lines at even positions get two photos and those at odd ones three. Multiplying by the
    // length less one keeps the index inside the way: with 41 points, 0.25 lands on index 10.
    const photos = [0.25, 0.55, 0.85].slice(0, 2 + (index % 2)).map((share, photo) => ({
      ...way[Math.round(share * (way.length - 1))]!,
      image: photoAt(600 + index * 5 + photo)
    }))
    return {
      id: newId(),
      name,
      lineLength: (metres / 1000).toFixed(2),
      useTime: (metres / 3000).toFixed(2),
      userNum: `${userNum}`,
      pointList: photos,
      points: writePoints(way),
      image: photos[0]!.image,
      status,
      statusComment: statusTexts[status],
      createTime: momentText(hoursAgo(30 + 190 * index))
    }
  })
)

export const lineOf = (id: string) => found(lines, id, '巡检线路不存在')

const allowManaging = (user: Person) => allow(mayUse(user, 'XUNJIANGUANLI'))

export const patrolLineOperations = handlers({
  'api/app/work/inspectionLineApi/list'({ data, user }) {
    allowManaging(user)
    // The list leaves out the bulky fields; `get` returns the whole line.
    const { content, ...totals } = pageOf(lines, data)
    return {
      ...totals,
      content: content.map((line) => ({ ...line, userNum: undefined, pointList: undefined, points: undefined }))
    }
  },
  'api/app/work/inspectionLineApi/get': ({ data }) => lineOf(data.id),
  'api/app/work/inspectionLineApi/save'({ data: line, user, now }) {
    allowManaging(user)
    if (!line.name.trim()) throw new Refusal('线路名称不能为空')
    allowName(lines, { name: line.name })
    // A line needs two points at least. The checks come before `unshift`, so a refused line leaves
    // no trace.
    if (readPoints(line.points).length < 2) throw new Refusal('线路数据不完整')
    const image = line.pointList[0]?.image ?? ''
    const state = { status: 'NORMAL', statusComment: statusTexts.NORMAL, createTime: momentText(now) } as const
    // `state`, the id and the image follow the client's fields and so override them. Adding in
    // front keeps the newest first.
    lines.unshift({ ...line, ...state, id: newId(), image })
    return null
  },
  'api/app/work/inspectionLineApi/setStatus'({ data: { id, status }, user }) {
    allowManaging(user)
    // Relies on `lineOf` handing out the stored record itself. Status and its text must change
    // together.
    Object.assign(lineOf(id), { status, statusComment: statusTexts[status] })
    return null
  }
})
