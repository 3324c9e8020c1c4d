/*
 * Keeps the walks made along a line. A walk is begun with empty figures, then either finished with
 * the figures sent in or dropped before that. Until it is finished, its minutes and counts are
 * worked out afresh at each reading, the counts from the checks that carry its id.
 */
import type { LineLog } from '../../src/areas/facilities/lineMaintenance/api'
import { writePoints } from '../../src/core/points.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { countOnLine } from './maintenance.ts'
import { roads } from '../map/places.ts'
import { along } from '../map/ways.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { personNamed, personOf, userRefOf } from '../people/people.ts'
import { found, newId, records } from '../records.ts'

/**
 * Holds ids in place of users, who are looked up when a walk is read.
 */
interface Log extends Omit<LineLog, 'users'> {
  /** Who has begun it */
  userId: string
  userIds: string[]
  finished: boolean
}

const walks = records((): Log[] => [
  {
    id: newId(),
    createTime: momentText(hoursAgo(26)),
    lineLength: '2.31',
    steps: 3080,
    points: writePoints(along(roads.main, [0.3, 0.8], 15)),
    useTime: 64,
    abnormalTimes: 1,
    normalTimes: 6,
    matterTimes: 1,
    userId: personNamed('陆海').id,
    userIds: ['陆海', '白宇'].map((name) => personNamed(name).id),
    finished: true
  }
])

export const lineMaintenanceOperations = handlers({
  'api/app/maintenance/maintenanceLogApi/saveLine'({ data, user, now }) {
    if (data.status === 'UN_FINISH') {
      const id = newId()
      const nothing = { lineLength: '0.00', steps: 0, points: '', useTime: 0, abnormalTimes: 0, normalTimes: 0, matterTimes: 0 }
      // Whoever begins the walk is at first its only walker; finishing it replaces the list.
      walks.unshift({ id, createTime: momentText(now), ...nothing, userId: user.id, userIds: [user.id], finished: false })
      return { id }
    }
    const { id, lineLength, steps, points, useTime = 0, abnormalTimes = 0, normalTimes = 0, userIds } = data
    const walk = found(walks, id, '线路巡检不存在')
    // Only the one who began it may finish it, even if others walked along.
    allow(walk.userId === user.id)
    if (!userIds.length) throw new Refusal('请选择巡检人员')
    Object.assign(walk, { lineLength, steps, points, useTime, abnormalTimes, normalTimes, userIds, finished: true })
    return { id }
  },
  'api/app/maintenance/maintenanceLogApi/getLineLog'({ data, now }) {
    const { userIds, finished, ...walk } = found(walks, data.maintenanceLineLogId, '线路巡检不存在')
    // With a T in place of the space, the text is in ISO form, which Date reads as local time.
    const begun = new Date(walk.createTime.replace(' ', 'T'))
    // Milliseconds become whole minutes, so 90 seconds into a walk this gives 2.
    const useTime = finished ? walk.useTime : Math.round((now.getTime() - begun.getTime()) / 60_000)
    const { id } = walk
    // Spread after walk in the reply, so these replace the stored zeros while the walk lasts.
    const counts = finished ? {} : { abnormalTimes: countOnLine(id, 'ABNORMAL'), normalTimes: countOnLine(id, 'NORMAL') }
    return { ...walk, ...counts, useTime, users: userIds.map((id) => userRefOf(personOf(id))) }
  },
  'api/app/maintenance/maintenanceLogApi/endInspectionLineLog'({ data, user }) {
    const walk = found(walks, data.id, '线路巡检不存在')
    // A finished walk can no longer be dropped.
    allow(walk.userId === user.id && !walk.finished)
    walks.splice(walks.indexOf(walk), 1)
    return null
  }
})
