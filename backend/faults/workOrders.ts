/*
 * Seeds a handful of work orders and turns a stored order into the descriptive part of the record
 * that is shown for it. The seeds refer to people, departments and facilities by name; these
 * become ids when the records are built, and describedOrder looks the names up again from the ids.
 * It leaves out the two status fields, so its caller has to supply them.
 */
import type { WorkOrderForm } from '../../src/areas/faults/workOrders/api'
import type { WorkOrderRecord } from '../../src/shared/tickets/workOrders'
import { facilityNamed, facilityOf, spotName } from '../facilities/facilities.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { departments, personNamed, personOf } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { newId, numberAt, records } from '../records.ts'
import { levels } from './matters.ts'

export interface WorkOrder extends WorkOrderForm {
  id: string
  createUserId: string
  createTime: string
  /** Who has started with it. */
  handlerId?: string
}

/**
 * A department name must match an entry in departments exactly, because the lookup below is
 * asserted to succeed and reading its id would throw otherwise.
 */
const seeds: [creator: string, dept: string, facility: string, title: string, description: string, handler?: string][] = [
  ['李清', '工程维保部', '北门售票亭', '加装监控屏', '售票亭需加装一块显示屏，便于查看闸机画面。'],
  ['李清', '工程维保部', '云岭索道下站1号护栏', '重新刷漆', '护栏掉漆生锈，请在周末前处理。'],
  ['王敏', '工程维保部', '北门游客中心洗手台', '加装扶手', '老年游客较多，建议加装扶手。'],
  ['李清', '保洁部', '花溪广场公共厕所', '深度清洁', '节前安排一次深度清洁。'],
  ['蒋丽娟', '工程维保部', '北门游客中心1号枪机', '调整角度', '摄像头被新装的广告牌挡住一半，请调整角度。'],
  ['顾晓燕', '工程维保部', '北门游客中心洗手台', '加装镜前灯', '洗手台上方光线偏暗，请加装一盏镜前灯。', '陆海'],
  ['汪秀英', '工程维保部', '花溪广场公共厕所', '更换门锁', '第三隔间门锁打不开，已贴停用提示。']
]

/**
 * The position of a seed matters: index 0 is 4 hours old and IMPORTANT, index 2 is 4 + 60 = 64
 * hours old and NORMAL. Inserting a row therefore shifts the times and photo positions of all rows
 * after it.
 */
export const workOrders = records(() =>
  seeds.map(([creator, dept, facility, title, description, handler], index): WorkOrder => {
    const { id: facilitiesId, scenicSpotId } = facilityNamed(facility)
    const { id: createUserId, phoneNumber: phone } = personNamed(creator)
    return {
      id: newId(),
      facilitiesId,
      scenicSpotId,
      createUserId,
      phone,
      title,
      description,
      createTime: momentText(hoursAgo(4 + 30 * index)),
      workOrderLevel: index ? 'NORMAL' : 'IMPORTANT',
      image: photosAt(850 + 2 * index, 2),
      deptId: departments.find(({ deptName }) => deptName === dept)!.id,
      handlerId: handler && personNamed(handler).id
    }
  })
)

/** What an order asks for, apart from how far it has come. */
export function describedOrder(order: WorkOrder): Omit<WorkOrderRecord, 'orderStatus' | 'orderStatusComment'> {
  // The empty default for image keeps the split below from failing on an order without photos;
  // "a.jpg,b.jpg" gives "a.jpg" as firstImage.
  const { id, title, phone, description = '', image = '', createTime, createUserId, workOrderLevel } = order
  // An order whose facility isn't found still gets described, with an empty name and address and
  // no ip.
  const { name: facilitiesName = '', address = '', ip } = facilityOf(order.facilitiesId) ?? {}
  return {
    facilitiesName,
    address,
    ip,
    id,
    title,
    phone,
    description,
    image,
    createTime,
    orderNo: numberAt('GD', createTime, id),
    scenicSpotName: spotName(order.scenicSpotId),
    workOrderTypeName: '临时工单',
    orderTypeComment: '人工派单',
    workOrderLevelComment: levels[workOrderLevel],
    deptName: departments.find(({ id }) => id === order.deptId)?.deptName ?? '',
    firstImage: image.split(',')[0] ?? '',
    createUserName: personOf(createUserId).name
  }
}
