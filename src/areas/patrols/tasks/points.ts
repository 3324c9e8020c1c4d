import { stateColour, type State } from '@/components/states'
import type { Received } from '@/core/operations'
import type { PointFilter, PointStatus, TaskPoint } from './api'

type Point = Received<TaskPoint>

/** In the order in which they are offered. */
export const pointFilters: { id: PointFilter; name: string }[] = [
  { id: 'ALL', name: '所有点位' },
  { id: 'FINISH', name: '已完成点位' },
  { id: 'NEW', name: '未完成点位' },
  { id: 'CLOSED', name: '已关闭点位' }
]

const looks: Record<PointStatus, { kind: State; text: string }> = {
  NEW: { kind: 'waiting', text: '未巡检' },
  FINISH: { kind: 'done', text: '已完成' },
  CLOSED: { kind: 'over', text: '已关闭' }
}

/** Where a point stands, as a chip and as a colour on the map. */
export function pointLook({ status, statusComment, resultValue }: Point) {
  const look = status && looks[status]
  const isAmiss = status === 'FINISH' && resultValue === 'ABNORMAL'
  const kind = isAmiss ? 'amiss' : look?.kind
  return { status: { kind, text: statusComment || look?.text }, colour: kind && stateColour(kind) }
}

export const stepOf = ({ status }: Point) => (status === 'NEW' ? '立即巡检' : '重新巡检')

/** What the page of a check is opened with for a point of a task. */
export function checkOf(point: Point, taskId: string) {
  const { facilitiesId, facilitiesName, facilitiesType = 'INFRASTRUCTURE', facilitiesTypeId, facilitiesTypeName } = point
  const { ip, address, latitude, longitude } = point
  return {
    typeMaintenance: facilitiesType,
    pointValue: { id: facilitiesId, name: facilitiesName, ip, address, latitude, longitude },
    item: { id: facilitiesTypeId, name: facilitiesTypeName },
    taskId,
    dotId: point.id,
    fromTask: true as const
  }
}
