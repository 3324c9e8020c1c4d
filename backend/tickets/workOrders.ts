/*
 * Lets people file work orders and read them back, as a list of their own or one by its id. An
 * order is stored as the form gave it, plus id, creator and time; shownWorkOrder looks up the
 * names behind its ids at each request. New orders go to the front, so the array runs from newest
 * to oldest.
 */
import type { WorkOrderForm } from '../../src/areas/tickets/api'
import type { WorkOrderRecord } from '../../src/shared/tickets/workOrders'
import { facilityNamed, facilityOf, spotName } from '../facilities/facilities.ts'
import { handlers, Refusal } from '../handlers.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { departments, personNamed, personOf } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'
import { levels, numberAt } from './matters.ts'

export interface WorkOrder extends WorkOrderForm {
  id: string
  createUserId: string
  createTime: string
}

const seeds: [creator: string, dept: string, facility: string, title: string, description: string][] = [
  ['李清', '工程维保部', '北门售票亭', '加装监控屏', '售票亭需加装一块显示屏，便于查看闸机画面。'],
  ['李清', '工程维保部', '云岭索道下站1号护栏', '重新刷漆', '护栏掉漆生锈，请在周末前处理。'],
  ['王敏', '工程维保部', '北门游客中心洗手台', '加装扶手', '老年游客较多，建议加装扶手。'],
  ['李清', '保洁部', '花溪广场公共厕所', '深度清洁', '节前安排一次深度清洁。']
]

/**
 * The creation times lie 4, 34, 64 and 94 hours back, which puts the newest first here too. A
 * seed's department has to exist under that very name, or reading its id throws while the seeds
 * are made.
 */
export const workOrders = records(() =>
  seeds.map(([creator, dept, facility, title, description], index): WorkOrder => {
    const { id: facilitiesId, scenicSpotId } = facilityNamed(facility)
    const { id: createUserId, phoneNumber: phone } = personNamed(creator)
    return {
      id: newId(),
      ...{ facilitiesId, scenicSpotId, createUserId, phone, title, description },
      createTime: momentText(hoursAgo(4 + 30 * index)),
      workOrderLevel: index ? 'NORMAL' : 'IMPORTANT',
      image: photosAt(850 + 2 * index, 2),
      deptId: departments.find(({ deptName }) => deptName === dept)!.id
    }
  })
)

export function shownWorkOrder(order: WorkOrder): WorkOrderRecord {
  // The form may leave out description and image. The pictures in image are separated by commas,
  // and an empty text gives an empty firstImage.
  const { id, title, phone, description = '', image = '', createTime, createUserId, workOrderLevel } = order
  return {
    ...{ id, title, phone, description, image, createTime },
    orderNo: numberAt('GD', createTime, id),
    facilitiesName: facilityOf(order.facilitiesId)?.name ?? '',
    scenicSpotName: spotName(order.scenicSpotId),
    workOrderTypeName: '临时工单',
    workOrderLevelComment: levels[workOrderLevel],
    deptName: departments.find(({ id }) => id === order.deptId)?.deptName ?? '',
    firstImage: image.split(',')[0] ?? '',
    createUserName: personOf(createUserId).name
  }
}

export const workOrderOperations = handlers({
  'api/app/work/workOrderApi/save'({ data, user, now }) {
    if (!data.title.trim()) throw new Refusal('工单标题不能为空!')
    // The form is spread first, so that an id, creator or time sent along with it is overwritten.
    workOrders.unshift({ ...data, id: newId(), createUserId: user.id, createTime: momentText(now) })
    return null
  },
  'api/app/work/workOrderApi/list'({ data, user }) {
    // Filtered before paging, so that the totals count the user's own orders alone.
    const { content, ...totals } = pageOf(
      workOrders.filter(({ createUserId }) => createUserId === user.id),
      data
    )
    return { ...totals, content: content.map(shownWorkOrder) }
  },
  'api/app/work/workOrderApi/get': ({ data }) => shownWorkOrder(found(workOrders, data.id, '工单不存在'))
})
