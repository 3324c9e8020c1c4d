/*
 * Keeps zones drawn as outlines on the map and answers requests to list, read and save them. What
 * can be derived is not stored: shown adds the spot's name, the area, the status text and the
 * managers as an entry goes out. Each operation starts with allowZones, and save makes all its
 * checks before it changes the list.
 */
import type { Zone } from '../../src/areas/facilities/zones/api'
import { readPoints, writePoints, type MapPoint } from '../../src/core/points.ts'
import { scenicSpots, spotName } from './facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { places, toGround, toPosition, type GroundPoint } from '../map/places.ts'
import { personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { allowName, found, newId, pageOf, records } from '../records.ts'

type Kept = Omit<Zone, 'scenicSpotName' | 'area' | 'statusComment' | 'userList'> & { managersIds: string[] }

const seeds: [
  name: string,
  at: keyof typeof places,
  spot: string,
  size: number,
  cameras: number,
  posts: number,
  managers: string
][] = [
  ['北门联防区', 'visitorCentre', '1', 300, 12, 4, '李清 周立'],
  ['云湖联防区', 'pier', '2', 420, 9, 3, '周立'],
  ['花溪广场联防区', 'lakeSquare', '2', 340, 7, 2, '周立 汪秀英'],
  ['云岭山顶联防区', 'summit', '3', 260, 5, 2, '程建军'],
  ['南门联防区', 'southGate', '4', 310, 11, 4, '李清 康胜利']
]

/**
 * East and north offsets in multiples of a seed's size, so one shape serves all seeds. With size
 * 300 the first corner lies 270 west and 150 north of the place.
 */
const corners: GroundPoint[] = [
  [-0.9, 0.5],
  [-0.1, 0.95],
  [0.9, 0.6],
  [0.7, -0.7],
  [-0.4, -0.9]
]

export const zones = records(() =>
  seeds.map(([name, at, scenicSpotId, size, cameraNum, postNum, managers], index): Kept => {
    const [east, north] = toGround(places[at])
    return {
      id: newId(),
      name,
      scenicSpotId,
      cameraNum,
      postNum,
      points: writePoints(corners.map(([x, y]) => toPosition([east + x * size, north + y * size]))),
      status: index === 3 ? 'DISABLED' : 'NORMAL',
      managersIds: managers.split(' ').map((manager) => personNamed(manager).id)
    }
  })
)

/** In square kilometres */
function areaOf(outline: readonly MapPoint[]): number {
  const ground = outline.map(toGround)
  const doubled = ground.reduce((sum, [east, north], index) => {
    // The remainder leads from the last corner back to the first. Without it the outline would
    // stay open and the sum would be wrong.
    const [nextEast, nextNorth] = ground[(index + 1) % ground.length]!
    return sum + east * nextNorth - nextEast * north
  }, 0)
  // The sum is twice the area, and negative for a clockwise outline. A square of 1000 by 1000
  // metres gives 2,000,000, then 1000, then 1; rounding in between leaves three decimals.
  return Math.round(Math.abs(doubled) / 2000) / 1000
}

const shown = ({ managersIds, ...zone }: Kept): Zone => ({
  ...zone,
  scenicSpotName: spotName(zone.scenicSpotId),
  area: areaOf(readPoints(zone.points)),
  statusComment: { NORMAL: '正常', DISABLED: '停用' }[zone.status],
  userList: managersIds.map((id) => userRefOf(personOf(id)))
})

const allowZones = (user: Person) => allow(mayUse(user, 'LIANFANGFENQU'))

export const zoneOperations = handlers({
  'api/app/work/regionApi/list'({ data, user }) {
    allowZones(user)
    const { content, ...totals } = pageOf(zones, data)
    return { ...totals, content: content.map(shown) }
  },
  'api/app/work/regionApi/get'({ data, user }) {
    allowZones(user)
    return shown(found(zones, data.id, '联防分区不存在'))
  },
  'api/app/work/regionApi/save'({ data: { id, ...zone }, user }) {
    allowZones(user)
    if (!scenicSpots.some((spot) => spot.id === zone.scenicSpotId)) throw new Refusal('请选择所属景区')
    if (readPoints(zone.points).length < 3) throw new Refusal('请至少添加3个点位')
    allowName(zones, { id, name: zone.name })
    // For a new zone, id and status follow the spread so that they win over anything the form
    // brings.
    if (id) Object.assign(found(zones, id, '联防分区不存在'), zone)
    else zones.unshift({ ...zone, id: newId(), status: 'NORMAL' })
    return null
  }
})
