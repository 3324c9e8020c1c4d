import type { Status } from '@/components/StatusChip.vue'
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

const looks: Record<PointStatus, Status & { colour: string }> = {
  NEW: { kind: 'audit', text: '未巡检', colour: '#fc8a00' },
  FINISH: { kind: 'success', text: '已完成', colour: '#34c724' },
  CLOSED: { kind: 'accomplish', text: '已关闭', colour: '#98a2b3' }
}

/** Where a point stands, as a chip and as a colour on the map. */
export function pointLook({ status, statusComment, resultValue }: Point) {
  const { kind, text, colour } = status ? looks[status] : { kind: undefined, text: undefined, colour: undefined }
  const isAmiss = status === 'FINISH' && resultValue === 'ABNORMAL'
  return {
    status: { kind: isAmiss ? ('error' as const) : kind, text: statusComment || text },
    colour: isAmiss ? '#ff5b4b' : colour
  }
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
